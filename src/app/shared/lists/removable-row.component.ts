import { Component, input, output } from '@angular/core';
import type { IonItemSliding } from '@ionic/angular';
import { SharedModule } from '../shared.module';

/**
 * A row that can be swiped away; inside stands its `ion-item`. It is an item of the `<div role="list">` around it: in an
 * `ion-list`, the button to remove it would belong to none.
 */
@Component({
  selector: 'removable-row',
  imports: [SharedModule],
  template: `
    <ion-item-sliding #row [disabled]="disabled()">
      <ng-content />
      <ion-item-options side="end">
        <ion-item-option color="danger" [disabled]="disabled()" (click)="remove(row)">
          <span role="img" [attr.aria-label]="'COMMON.removeNamed' | translate: { name: name() }">
            {{ 'COMMON.remove' | translate | titleCase }}
          </span>
        </ion-item-option>
      </ion-item-options>
    </ion-item-sliding>
  `,
  styles: `
    :host {
      display: block;
      isolation: isolate; // the button lies above its row, not above the page's headings
    }
  `,
  host: { role: 'listitem' },
})
export class RemovableRow {
  /** What the row stands for, told to those who don't see it beside the button. */
  readonly name = input.required<string | null | undefined>();
  readonly disabled = input(false);

  readonly removed = output();

  protected remove(row: IonItemSliding): void {
    void row.close();
    this.removed.emit();
  }
}
