/*
 * Changes two things about a follow: whether it sends notifications, and whether it exists at all.
 * The switch shows the user's choice at once and is locked during saving, then returns to what the
 * record says. The icon beside it reads the record directly, so it changes only with the record.
 * Unfollowing leaves the page first and reports a failure afterwards by a toast.
 */
import { Component, inject, input, linkedSignal, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SubscriptionService } from 'app/hearts/subscription.service';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import { firstValueFrom } from 'rxjs';
import { type DashboardSubscriber, followedBy } from '../dashboard-subscriber';
import { UserSubscriptionService } from '../user-subscription.service';
import { IconRow } from './icon-row.component';

/** Lets the user unfollow a venue or promoter, or switch its notifications on or off. */
@Component({
  selector: 'follow-settings',
  imports: [SharedModule, IconRow, ZelkSectionComponent],
  template: `
    <zelk-section [title]="'COMMON.settings' | translate | titleCase">
      <ng-template>
        <icon-row [icon]="follow().notificationsEnabled ? 'notifications-outline' : 'notifications-off-outline'">
          <ion-toggle
            justify="space-between"
            [checked]="isOn()"
            [disabled]="isSwitching()"
            (ionChange)="switchNotifications($event.detail.checked)"
          >
            {{ 'COMMON.notifications' | translate | titleCase }}
          </ion-toggle>
        </icon-row>
        <icon-row icon="heart-dislike-outline" [label]="'SUBSCRIPTIONS.unfollow' | translate" (click)="unfollow()" />
      </ng-template>
    </zelk-section>
  `,
  styles: `
    ion-toggle {
      font-weight: 600;
    }
  `,
})
export class FollowSettings {
  private readonly feedback = inject(FeedbackService);
  private readonly follows = inject(SubscriptionService);
  private readonly navigation = inject(NavController);
  private readonly subscriptions = inject(UserSubscriptionService);

  readonly follow = input.required<DashboardSubscriber>();

  /** Whether the switch for notifications is on. While a change is being saved, it shows the user's choice. */
  protected readonly isOn = linkedSignal(() => !!this.follow().notificationsEnabled);
  protected readonly isSwitching = signal(false);

  protected async switchNotifications(isOn: boolean): Promise<void> {
    // Ignores changes that arrive before the disabled state has reached the switch.
    if (this.isSwitching()) return;
    this.isOn.set(isOn);
    this.isSwitching.set(true);
    // Passes the record as it was before the change; the new state is not an argument.
    await this.subscriptions.switchNotifications(this.follow());
    // Needed if saving fails. The record then stays the same, so the linked signal would not
    // recompute and would keep the user's choice. Example: the record says off and the user
    // switches on; after a failure, the switch goes back to off.
    this.isOn.set(!!this.follow().notificationsEnabled);
    this.isSwitching.set(false);
  }

  /**
   * Works out the venue or promoter before navigating, so the removal doesn't depend on the page's
   * data later on.
   */
  protected async unfollow(): Promise<void> {
    const followed = followedBy(this.follow());
    if (!(await this.follows.isEndWanted(followed))) return;

    // Navigate first: the loading overlay would delay the navigation.
    await this.navigation.navigateBack('/subscriptions');
    // `firstValueFrom` turns the observable into the promise that the loading overlay waits for.
    const hasEnded = await this.feedback.whileLoading(translate('COMMON.justAMoment'), () =>
      firstValueFrom(this.follows.removeFromFavorites(followed, true)),
    );
    // The user is already back on the list, so this toast tells them that the follow still exists.
    if (!hasEnded) void this.feedback.showToast(translate('TOAST.ERRORS.unfollow'), { duration: 3000 });
  }
}
