import { Component, input, output } from '@angular/core';
import type { IonItemSliding } from '@ionic/angular';
import { SharedModule } from '../shared.module';

/**
 * A row that can be swiped to remove it. Its content is an `ion-item`. The parent has to be a `<div role="list">`: in
 * an `ion-list`, the remove button would be outside of any list item.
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
      isolation: isolate; // the remove button is above its row, but below the page's headings
    }
  `,
  host: { role: 'listitem' },
})
export class RemovableRow {
  /** The name of the record, which screen readers add to the remove button. */
  readonly name = input.required<string | null | undefined>();
  readonly disabled = input(false);

  readonly removed = output();

  protected remove(row: IonItemSliding): void {
    void row.close();
    this.removed.emit();
  }
}
