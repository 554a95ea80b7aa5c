import { Component, input } from '@angular/core';

/** Shown in place of an empty list: an emoji, a title, and the content, which says how to fill the list. */
@Component({
  selector: 'emoji-state',
  template: `
    <span aria-hidden="true">{{ emoji() }}</span>
    <h2 class="section-title">{{ title() }}</h2>
    <ng-content />
  `,
  styles: `
    span {
      font-size: 4rem;
    }

    h2 {
      color: var(--ion-text-color);
    }
  `,
  host: { class: 'centered-look' },
})
export class EmojiStateComponent {
  readonly emoji = input.required<string>();
  readonly title = input.required<string>();
}
