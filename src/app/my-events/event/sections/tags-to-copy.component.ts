/*
 * Shows a list of tags as buttons that copy a single tag, with one more action that copies all of
 * them. The sign is put before a tag both on its button and in the copied text, so the tags
 * themselves are passed in without it.
 */
import { Component, inject, input } from '@angular/core';
import { LinksService } from 'app/core/utils/links.service';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';

/** Tags for a post, to be copied one by one or all at once. */
@Component({
  selector: 'tags-to-copy',
  imports: [SharedModule, ZelkSectionComponent],
  template: `
    @if (tags()?.length) {
      <zelk-section
        padding
        [title]="title()"
        seeAllBtn
        [seeAllText]="'PROFILE.MY-EVENTS.copyAll' | translate"
        (onSeeAll)="copyAll(tags()!)"
      >
        <ng-template>
          <ul>
            @for (tag of tags(); track $index) {
              <li>
                <button type="button" (click)="links.copyToClipBoard(sign() + tag)">{{ sign() }}{{ tag }}</button>
              </li>
            }
          </ul>
        </ng-template>
      </zelk-section>
    }
  `,
  styles: `
    ul {
      display: flex;
      flex-wrap: wrap;
      gap: var(--zelk-space-2);
      margin: 0;
      padding: 0;
      list-style: none;
    }

    button {
      min-height: 44px;
      padding: var(--zelk-space-2) var(--zelk-space-4);
      border-radius: var(--zelk-radius-large);
      background: var(--zelk-surface);
      color: inherit;
      font: inherit;
      font-weight: 600;
      overflow-wrap: anywhere;
    }
  `,
  host: { '[attr.title]': 'null' }, // removes the attribute, which browsers would show as a tooltip
})
export class TagsToCopy {
  protected readonly links = inject(LinksService);

  readonly title = input.required<string>();
  /** The character before each tag. */
  readonly sign = input.required<'#' | '@'>();
  /**
   * Null, undefined and an empty list all hide the whole section, title included.
   */
  readonly tags = input<string[] | null>();

  /**
   * The template calls this only inside its check for a non-empty list. Each tag is followed by a
   * space, even the last: with the sign # the tags picnic and lawn become "#picnic #lawn ", so
   * they stay separate and text can be added right after them.
   */
  protected copyAll(tags: string[]): void {
    void this.links.copyToClipBoard(tags.map((tag) => `${this.sign()}${tag} `).join(''));
  }
}
