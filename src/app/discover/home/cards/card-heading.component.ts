import { Component, input } from '@angular/core';

/**
 * The title of a section on the home tab, with a subtitle above it. Projected content, such as a button, is shown
 * beside the title.
 */
@Component({
  selector: 'card-heading',
  template: `
    <div>
      <p class="muted">{{ subtitle() }}</p>
      <h2 class="section-title">{{ title() }}</h2>
    </div>
    <ng-content />
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: end;
      justify-content: space-between;
      gap: var(--zelk-space-3) var(--zelk-space-2);
      margin: var(--zelk-space-2) 0 var(--zelk-space-3);
    }

    p,
    h2 {
      margin: 0;
      line-height: 1.25;
    }

    p {
      font-size: var(--zelk-text-small);
    }
  `,
})
export class CardHeadingComponent {
  readonly title = input.required<string>();
  readonly subtitle = input.required<string>();
}
