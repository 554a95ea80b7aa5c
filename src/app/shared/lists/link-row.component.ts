import { Component, booleanAttribute, input } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** Something to open from a page. What is put inside stands below the text. */
@Component({
  selector: 'link-row',
  imports: [SharedModule],
  template: `
    <ion-item button detail lines="none">
      <ion-icon slot="start" [name]="icon()" aria-hidden="true" />
      <ion-label class="ion-text-wrap">
        <h3>{{ label() }}</h3>
        @if (text()) {
          <p>{{ text() }}</p>
        }
        <ng-content />
      </ion-label>
    </ion-item>
  `,
  styleUrl: './link-row.scss',
  host: { '[class.round]': 'round()' },
})
export class LinkRow {
  readonly icon = input.required<string>();
  readonly label = input.required<string | null | undefined>();
  readonly text = input<string | null>();
  /** The icon stands on a round ground. */
  readonly round = input(false, { transform: booleanAttribute });
}
