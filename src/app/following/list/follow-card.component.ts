/*
 * Draws one ShownFollow as a button and leaves the reaction to a tap to the parent, through
 * `opened`. The small logo appears only if it differs from the main picture, since `shownFollows`
 * uses the logo as the picture of a venue without photos. The badge counts by the id of the
 * target, not of the follow, and disappears at zero.
 */
import { Component, input, output } from '@angular/core';
import { placeholderPicture } from 'app/shared/media/media-address';
import { CountNotificationsPipe } from 'app/shared/pipes/count-notifications.pipe';
import { SharedModule } from 'app/shared/shared.module';
import type { ShownFollow } from './shown-follow';

/** A followed venue or promoter as a card with a large round picture. */
@Component({
  selector: 'follow-card',
  imports: [SharedModule, CountNotificationsPipe],
  template: `
    @let item = follow();
    <button (click)="opened.emit()">
      <span class="pictures">
        <span class="picture shimmer"><img-fade [src]="item.picture" [fallback]="fallback" /></span>
        @if (item.logo && item.logo !== item.picture) {
          <img-fade class="logo" [src]="item.logo" />
        }
        @if ('subscriptions' | countNotifications: item.target.id! | async; as count) {
          <ion-badge color="primary" [attr.aria-label]="'COMMON.newCount' | translate: { count }">{{
            count
          }}</ion-badge>
        }
      </span>
      <strong>{{ item.name }}</strong>
      @if (item.city) {
        <span class="muted">{{ item.city }}</span>
      }
    </button>
  `,
  styleUrl: './follow-card.component.scss',
})
export class FollowCardComponent {
  /**
   * Its `picture` and `logo` may both be null.
   */
  readonly follow = input.required<ShownFollow>();

  readonly opened = output();

  protected readonly fallback = placeholderPicture();
}
