import { Component, input } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** A row with an icon and a bold title. Projected content appears below the title. */
@Component({
  selector: 'summary-row, button[summaryRow]',
  imports: [SharedModule],
  template: `
    <ion-icon [name]="icon()" aria-hidden="true" />
    <div>
      <strong>{{ title() }}</strong>
      <ng-content />
    </div>
  `,
  styleUrl: './summary-row.component.scss',
})
export class SummaryRow {
  readonly icon = input.required<string>();
  readonly title = input<string | null>();
}
