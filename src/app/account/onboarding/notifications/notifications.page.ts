/*
 * Shows the step that asks for push permission, and moves on to the terms whatever the user
 * answers. Opening the page also starts to load the user's profile, which the last step needs for
 * the record. While a request is running, `isBusy` blocks the button, and it stays set until the
 * user has left the page.
 */
import { Component, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { isNative } from 'app/core/device/platform';
import { PushService } from 'app/notifications/push/push.service';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { OnboardingService } from '../onboarding.service';
import { StepComponent } from '../step.component';
import { GiftBoxComponent } from './gift-box.component';

/** The first step of the onboarding: asks for permission to send notifications. */
@TrackViewEnter('CreateUserNotificationsPage')
@Component({
  selector: 'notifications-page',
  imports: [SharedModule, GiftBoxComponent, StepComponent],
  template: `
    <onboarding-step
      [heading]="'CREATE_USER.notificationsTitle' | translate"
      [text]="'CREATE_USER.notificationsMessage' | translate"
      [progress]="0.33"
      [button]="'COMMON.next' | translate | titleCase"
      [busy]="isBusy()"
      below
      (next)="onRequestNotifications()"
    >
      <gift-box />
    </onboarding-step>
  `,
})
export class CreateUserNotificationsPage {
  private readonly push = inject(PushService);
  private readonly analytics = inject(AnalyticsService);
  private readonly navigation = inject(NavController);

  protected readonly isBusy = signal(false);

  constructor() {
    // Starts loading without waiting. `finish` later waits for this same promise, but only for a
    // limited time.
    inject(OnboardingService).readProfile();
  }

  /** Enables the button again, in case the user returns to this page. */
  protected ionViewDidLeave(): void {
    this.isBusy.set(false);
  }

  protected async onRequestNotifications(): Promise<void> {
    // The flag is set before the first `await`, so a second tap during the permission request ends
    // here and doesn't navigate twice.
    if (this.isBusy()) return;
    this.isBusy.set(true);
    // Outside the native app, nothing is requested and the event says `Declined`. An error from
    // `startFor` also counts as declined, so it can't keep the user on this step.
    const isAllowed = isNative && (await this.push.startFor({}).catch(() => false));
    void this.navigation.navigateForward('create-user/ts-and-cs');
    this.analytics.trackEvent('Push Permission', { action: isAllowed ? 'Accepted' : 'Declined' });
  }
}
