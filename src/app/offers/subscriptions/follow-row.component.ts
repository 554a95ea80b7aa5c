/*
 * Draws one follow with its picture, name, city and a badge that appears only if there is
 * something to count. Taps on the row and on the remove button are passed on through outputs that
 * carry no value, so the parent has to know which follow the row belongs to. The row deletes
 * nothing itself: the parent does that when `removed` fires.
 */
import { Component, input, output } from '@angular/core';
import type { IonItemSliding } from '@ionic/angular';
import { CountNotificationsPipe } from 'app/notifications/count-notifications.pipe';
import { placeholderPicture } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import type { ListedFollow } from './listed-follow';

/** A followed venue or promoter as a row. A venue can be swiped away. */
@Component({
  selector: 'follow-row',
  imports: [SharedModule, CountNotificationsPipe],
  template: `
    @let item = follow();
    <ion-item-sliding #row [disabled]="!item.isVenue">
      <ion-item button [detail]="false" (click)="opened.emit()">
        <img-fade slot="start" [src]="item.logo ?? item.picture" [fallback]="fallback" />
        <ion-label class="ion-text-wrap">
          <h2>{{ item.name }}</h2>
          @if (item.city) {
            <p>{{ item.city }}</p>
          }
        </ion-label>
        @if ('subscriptions' | countNotifications: item.target.id! | async; as count) {
          <ion-badge slot="end" color="primary" [attr.aria-label]="count + ' new'">{{ count }}</ion-badge>
        }
      </ion-item>
      <ion-item-options side="end">
        <ion-item-option color="danger" (click)="remove(row)">
          {{ 'COMMON.remove' | translate | titleCase }}
        </ion-item-option>
      </ion-item-options>
    </ion-item-sliding>
  `,
  styleUrls: ['../../shared/lists/row.scss', './follow-row.component.scss'],
})
export class FollowRowComponent {
  readonly follow = input.required<ListedFollow>();

  readonly opened = output();
  readonly removed = output();

  protected readonly fallback = placeholderPicture();

  protected remove(row: IonItemSliding): void {
    // Starts to close the row without waiting for it, so that it doesn't stay open if the parent
    // keeps the follow.
    void row.close();
    this.removed.emit();
  }
}
