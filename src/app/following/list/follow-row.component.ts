/*
 * Draws one ShownFollow as a list row and passes taps and removals on to the parent; it doesn't
 * end the follow itself. The removable wrapper is disabled for promoters, whose `isVenue` is
 * false. Unlike the card, the row prefers the logo and takes the picture only if the logo is null.
 */
import { Component, input, output } from '@angular/core';
import { RemovableRow } from 'app/shared/lists/removable-row.component';
import { placeholderPicture } from 'app/shared/media/media-address';
import { CountNotificationsPipe } from 'app/shared/pipes/count-notifications.pipe';
import { SharedModule } from 'app/shared/shared.module';
import type { ShownFollow } from './shown-follow';

/** A followed venue or promoter as a row. Swiping a venue's row unfollows it. */
@Component({
  selector: 'follow-row',
  imports: [SharedModule, CountNotificationsPipe, RemovableRow],
  template: `
    @let item = follow();
    <removable-row [name]="item.name" [disabled]="!item.isVenue" (removed)="removed.emit()">
      <ion-item button lines="none" [detail]="false" (click)="opened.emit()">
        <img-fade slot="start" [src]="item.logo ?? item.picture" [fallback]="fallback" />
        <ion-label class="ion-text-wrap">
          <h2>{{ item.name }}</h2>
          @if (item.city) {
            <p>{{ item.city }}</p>
          }
        </ion-label>
        @if ('subscriptions' | countNotifications: item.target.id! | async; as count) {
          <ion-badge slot="end" color="primary" [attr.aria-label]="'COMMON.newCount' | translate: { count }">{{
            count
          }}</ion-badge>
        }
      </ion-item>
    </removable-row>
  `,
  styleUrls: ['../../shared/lists/row.scss', './follow-row.component.scss'],
})
export class FollowRowComponent {
  readonly follow = input.required<ShownFollow>();

  readonly opened = output();
  /**
   * Emits no value, so the listener must use the follow that it bound to this row. The row stays
   * until the parent takes it out of the list.
   */
  readonly removed = output();

  protected readonly fallback = placeholderPicture();
}
