import { Component, input } from '@angular/core';

/** Takes the place of an empty list, with a title; what is put inside tells how to fill it. */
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
