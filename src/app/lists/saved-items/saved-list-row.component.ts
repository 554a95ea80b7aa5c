/*
 * Shows a saved list as a removable row, with the author's name if there is one. Title and author
 * come from the entry, which `saveItemToSavedItems` fills in when saving, so the row needs no
 * request for the list itself. Opening and removing are left to the parent through events.
 */
import { Component, input, output } from '@angular/core';
import type { UserSavedItem } from 'app/api/models/place-collection';
import { RemovableRow } from 'app/shared/lists/removable-row.component';
import { SharedModule } from 'app/shared/shared.module';

/** Another user's list that the user has saved. */
@Component({
  selector: 'saved-list-row',
  imports: [SharedModule, RemovableRow],
  template: `
    <removable-row [name]="item().title" (removed)="removed.emit()">
      <ion-item button lines="none" detail (click)="opened.emit()">
        <div slot="start"><ion-icon name="bookmark" aria-hidden="true" /></div>
        <ion-label>
          <h2>{{ item().title }}</h2>
          @if (item().author) {
            <p>{{ item().author }}</p>
          }
        </ion-label>
      </ion-item>
    </removable-row>
  `,
  styleUrls: ['../../shared/lists/row.scss', './list-row.scss'],
})
export class SavedListRow {
  readonly item = input.required<UserSavedItem>();

  readonly opened = output();
  readonly removed = output();
}
