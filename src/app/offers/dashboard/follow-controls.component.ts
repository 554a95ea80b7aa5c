/*
 * Renders two icon buttons and hands the current follow to `FollowActionsService` when one is
 * pressed, so the component keeps no state of its own. The icons are hidden from screen readers,
 * which read the translated labels instead.
 */
import { Component, inject, input } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';
import type { DashboardSubscriber } from './dashboard-subscriber';
import { FollowActionsService } from './follow-actions.service';

/** Share and more: the buttons in the upper corner of the page of a follow. */
@Component({
  selector: 'follow-controls',
  imports: [SharedModule],
  template: `
    <button type="button" [attr.aria-label]="'COMMON.share' | translate" (click)="actions.share(follow())">
      <ion-icon name="share-social-outline" aria-hidden="true" />
    </button>
    <button type="button" [attr.aria-label]="'COMMON.options' | translate" (click)="actions.showMoreOptions(follow())">
      <ion-icon name="ellipsis-horizontal" aria-hidden="true" />
    </button>
  `,
  styleUrl: '../../shared/page/page-controls.scss',
})
export class FollowControls {
  protected readonly actions = inject(FollowActionsService);

  /**
   * Required, because both actions receive it without a check for a missing value.
   */
  readonly follow = input.required<DashboardSubscriber>();
}
