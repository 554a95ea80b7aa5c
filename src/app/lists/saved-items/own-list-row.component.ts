/*
 * Shows one of the user's own lists as a removable row, with a badge if the list is public. The
 * row changes nothing itself: taps and removals go out as events, and the parent decides what to
 * do with them. What it displays is computed from the list input, so a new list object updates the
 * picture and the count.
 */
import { Component, computed, input, output } from '@angular/core';
import type { PlaceCollection } from 'app/api/models/place-collection';
import { formatOwnList } from 'app/core/utils/helpers/lists';
import { RemovableRow } from 'app/shared/lists/removable-row.component';
import { placeholderPicture } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import { counted } from '../counted';

/** One of the user's lists, with its cover and the number of its places. */
@Component({
  selector: 'own-list-row',
  imports: [SharedModule, RemovableRow],
  template: `
    <removable-row [name]="list().title" (removed)="removed.emit()">
      <ion-item button lines="none" detail (click)="opened.emit()">
        <img-fade slot="start" [src]="shaped().mainImage | s3Img: shaped().imgType! : 100" [fallback]="placeholder" />
        <ion-label class="line">
          <div>
            <h2>{{ list().title }}</h2>
            <p>{{ places() }}</p>
          </div>
          @if (list().isPublic === 'true') {
            <ion-badge color="success">{{ 'WISH_LIST.active' | translate }}</ion-badge>
          }
        </ion-label>
      </ion-item>
    </removable-row>
  `,
  styleUrls: ['../../shared/lists/row.scss', './list-row.scss'],
})
export class OwnListRow {
  readonly list = input.required<PlaceCollection>();

  readonly opened = output();
  readonly removed = output();

  /**
   * Supplies the picture and its image type, which the template has to pass to the `s3Img` pipe
   * together.
   */
  protected readonly shaped = computed(() => formatOwnList(this.list()));
  protected readonly placeholder = placeholderPicture();
  /**
   * Counts all items, including those that `visiblePlaces` leaves out: with three places of which
   * one is inactive, the owner's row counts three.
   */
  protected readonly places = computed(() => counted(this.list().collectionLink?.items.length, 'place'));
}
