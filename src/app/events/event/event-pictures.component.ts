/*
 * Shows the event's first image as a button that opens the image gallery, and adds slides if the
 * gallery holds more than one picture. The button and the slides take their folder from the same
 * computed value, and a click passes the event on to `EventActionsService`. Without images, the
 * button is disabled and shows the placeholder.
 */
import { Component, computed, inject, input } from '@angular/core';
import { SlidesComponent } from 'app/shared/carousel/slides.component';
import { placeholderPicture } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import type { LoadedEvent } from '../loaded-event';
import { EventActionsService } from './event-actions.service';

/** The pictures at the top of an event's page: a picture of the event, then a picture of its venue. */
@Component({
  selector: 'event-pictures',
  imports: [SharedModule, SlidesComponent],
  template: `
    @let event = this.event();
    <!-- The larger pictures of the gallery cover this one once they have loaded. -->
    <button
      type="button"
      [attr.aria-label]="'IMAGE.seeAll' | translate"
      [disabled]="!event.images?.length"
      (click)="actions.openImageGallery(event)"
    >
      <img-fade skipIO [src]="event.images?.[0] | s3Img: folder() : 800" [fallback]="placeholder" />
    </button>
    @if (event.gallery && event.gallery.length > 1) {
      <slides fade noBlur [images]="event.gallery" [type]="folder()" [width]="1200" />
    }
  `,
  styleUrl: '../../shared/page/page-pictures.scss',
  host: { class: 'focus-frame' },
})
export class EventPictures {
  protected readonly actions = inject(EventActionsService);

  readonly event = input.required<LoadedEvent>();

  /**
   * Only a null or missing prefix leads to 'events'; an empty string would be kept, as `??`
   * doesn't replace it.
   */
  protected readonly folder = computed(() => this.event().imagePrefixType ?? 'events');
  protected readonly placeholder = placeholderPicture();
}
