import { Component, booleanAttribute, input } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** A row that opens another page or a modal. Its content is shown below the text. */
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
  /** Whether the icon has a round background. */
  readonly round = input(false, { transform: booleanAttribute });
}
