/*
 * Turns taps on the profile into page changes, modals and a share call, so that the components and
 * the table of rows need only this one service. Most methods start their work and return without
 * waiting for it. The exception is goToNotifications, which waits for its modal because what it
 * does next depends on the answer and on the modal being closed.
 */
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { User } from 'app/api/models/user';
import { injectLater } from 'app/core/inject-later';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ShareService } from 'app/core/utils/share.service';
import { environment } from 'environments/environment';

/** The actions of the profile's buttons and rows. */
@Injectable({ providedIn: 'root' })
export class ProfileActionsService {
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  private readonly sharing = inject(ShareService);
  private readonly store = inject(StoreService);
  /**
   * The dynamic import means that this class has no static dependency on the push code. Calling
   * push() gives a promise of the service, so callers await it first.
   */
  private readonly push = injectLater(() => import('app/notifications/push/push.service').then((m) => m.PushService));

  goToPage(path: string): void {
    this.store.decrementCounter('profile', -1);
    void this.navigation.navigateForward(path);
  }

  /**
   * Sets both counters to 0 before the modal opens, so the badges clear at the tap. Push setup
   * starts only if the modal closes with 'NOTIFICATIONS'; after another answer, nothing more
   * happens.
   */
  async goToNotifications(): Promise<void> {
    this.store.updateCounter('notifications', 0, true);
    this.store.updateCounter('profile', 0, true);
    const answer = await this.feedback.openModal('notifications');
    // The user has seen the notifications that arrived while this modal was open, so the badge must not count them.
    this.store.capCounter('notifications', 0);
    if (answer === 'NOTIFICATIONS') void (await this.push()).initialisePushNotifications();
  }

  openCitySelectModal({ city }: User): void {
    void this.feedback.openModal('user-city-selector', { selected: city }, 'large-overlay-modal');
  }

  presentProfileCompletionModal(): void {
    void this.feedback.openModal('profile-completion-modal', {}, 'datetime-modal');
  }

  editProfile(): void {
    void this.feedback.openModal('edit-profile');
  }

  openShareModal(): void {
    void this.feedback.openModal('share-signup-modal', {}, 'auto-height ios-slide-modal');
  }

  share(): void {
    const invitation = `${environment.firebase.dynamicLink}/invite`;
    void this.sharing.share('Check Out Zelk Trovane', 'The top 1% of places & events', invitation);
  }

  onFeedback(): void {
    void this.feedback.openModal('app-feedback-form', { recommendForm: false }, 'large-overlay-modal');
  }

  openVenueCriteriaModal(): void {
    void this.feedback.openModal('zelk-venue-criteria');
  }
}
