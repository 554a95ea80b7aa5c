/*
 * Draws a round button with the picture and title of a group, and tells its parent when it is
 * tapped. It opens nothing itself: open() marks the group as watched and emits the group, and the
 * parent decides what follows.
 */
import { Component, computed, input, output, signal } from '@angular/core';
import type { Highlight } from 'app/api/models/media';
import { pictureAddress } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';

/** The button for a group of videos. Its ring is thick until the user has opened the group. */
@Component({
  selector: 'highlight-button',
  imports: [SharedModule],
  template: `
    <button type="button" [attr.aria-description]="watched() ? ('ARTIST.watched' | translate) : null" (click)="open()">
      <span class="ring" [class.watched]="watched()">
        <span class="picture">
          @if (picture()) {
            <img-fade [src]="picture()" />
          }
        </span>
      </span>
      <span class="title">{{ highlight().title }}</span>
    </button>
  `,
  styleUrl: './highlight-button.component.scss',
})
export class HighlightButton {
  readonly highlight = input.required<Highlight>();

  readonly highlightEvent = output<Highlight>();

  /**
   * Kept only in this component, so a newly created button starts as unwatched.
   */
  protected readonly watched = signal(false);
  protected readonly picture = computed(() => {
    const { image } = this.highlight();
    // An image within the app's assets is used as it stands; any other value goes through
    // pictureAddress. If that gives nothing, the template leaves out the picture but keeps the
    // ring and title.
    return image?.includes('assets/') ? image : pictureAddress(image, 'highlight', 200);
  });

  protected open(): void {
    this.watched.set(true);
    this.highlightEvent.emit(this.highlight());
  }
}
