import { Component, input, output } from '@angular/core';
import type { IonItemSliding } from '@ionic/angular';
import { SharedModule } from '../shared.module';

/** A row that can be swiped away; inside stands its `ion-item`. */
@Component({
  selector: 'removable-row',
  imports: [SharedModule],
  template: `
    <ion-item-sliding #row [disabled]="disabled()">
      <ng-content />
      <ion-item-options side="end">
        <ion-item-option color="danger" [disabled]="disabled()" (click)="remove(row)">
          {{ 'COMMON.remove' | translate | titleCase }}
        </ion-item-option>
      </ion-item-options>
    </ion-item-sliding>
  `,
})
export class RemovableRow {
  readonly disabled = input(false);

  readonly removed = output();

  protected remove(row: IonItemSliding): void {
    void row.close();
    this.removed.emit();
  }
}
