import { Injectable, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { RecordStatus } from 'app/api/enums/app-enums';
import { isFailure } from 'app/api/error-type';
import type { User } from 'app/api/models/user';
import { type Identity, hasSession, readIdentity } from 'app/api/session';
import { isNative } from 'app/core/device/platform';
import { preferences } from 'app/core/device/preferences';
import { afterFirstContent } from 'app/core/first-content';
import { inCallOrder } from 'app/core/in-call-order';
import { keptLink } from 'app/core/kept-link';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { injectRetry } from 'app/core/network/retry';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { tidyUnsent } from 'app/shared/unsent-entries';
import { environment } from 'environments/environment';
import { firstValueFrom } from 'rxjs';
import { providerProfile } from './provider-profiles';
import { saveSessionCopy } from './save-session-copy';
import { forgetHostedPage } from './sign-in/hosted-page';
import { SignOutService } from './sign-out/sign-out.service';
import { UserService } from './user.service';

/**
 * Loads the signed-in user's record. Sends new users to the onboarding, and blocked users to a page that lets them
 * contact the app's operator.
 */
@Injectable({ providedIn: 'root' })
export class SessionService {
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);
  private readonly signOut = inject(SignOutService);
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  private readonly logger = inject(LoggerService);

  private readonly inOrder = inCallOrder();
  private readonly retryLater = injectRetry(() => this.loadUser());

  /** The id of the last user who was signed in during this run of the app. */
  private lastUser?: string;
  /** The id of the user whose record is loaded or loading. */
  private loadedUser?: string;

  /** Whether the user's record failed to load, and the device has no saved copy of the record. */
  readonly isRecordUnread = signal(false);

  constructor() {
    if (isNative) saveSessionCopy();
    this.users.blocked$.subscribe(() => void this.leadTo('user-blocked'));
  }

  /**
   * Loads the signed-in user's record, unless it is loaded already. If the device still contains the data of a user who
   * is no longer signed in, first deletes that data and restarts the app. If only this page still shows that user, since
   * another one has signed in elsewhere in the browser, loads the page again.
   */
  loadUser(): Promise<void> {
    return this.inOrder(async () => {
      const identity = readIdentity();
      const id = identity && recordIdOf(identity);
      const savedUser = await this.savedUser();
      const lastUser = this.lastUser ?? savedUser;
      if (lastUser && lastUser !== id) return id && id === savedUser ? restart() : this.signOut.forgetUser();
      const isNew = !!id && (this.loadedUser !== id || this.store.isGuest());
      if (isNew) void this.initUser(identity).catch((error) => this.logger.error(error, 'initUser - Session Service'));
      this.store.setKey('authenticated', !!id);
    });
  }

  /** Retries at once, when the user taps "Try again". */
  readAgain(): void {
    this.isRecordUnread.set(false);
    void this.loadUser();
  }

  private async initUser(identity: Identity): Promise<void> {
    const id = recordIdOf(identity);
    this.lastUser = this.loadedUser = id;
    tidyUnsent(identity.attributes.sub);

    const saved = await firstValueFrom(this.store.getDataFromLocalDb('currentUser', 'object'));
    const copy = saved?.id === id ? saved : null;
    if (!copy) {
      void keptLink.claimWayBack(identity.attributes.sub);
      // Delete an unfinished sign-in with a provider: the user may have started it, and then signed in another way.
      forgetHostedPage().catch((error: unknown) => console.error(error));
    }
    if (copy && !this.store.getObject('currentUser')) {
      this.store.setObject('currentUser', copy);
      this.users.setStoreFromLocalDatabase();
    }

    const user = await this.users.fetchUser(id);
    if (this.store.isGuest() || !hasSession()) return;
    if (isFailure(user)) {
      this.loadedUser = undefined;
      this.retryLater();
      if (copy) this.lead(copy);
      else this.showUnread();
      return;
    }
    this.isRecordUnread.set(false);
    if (user?.status === RecordStatus.DELETED) return;
    this.users.setUser(user);
    this.lead(user);
    if (!user) return;
    await afterFirstContent();
    void this.users.updateUserAttribute('lastLoggedIn', new Date().toISOString());
    void this.refreshPicture(identity, user);
  }

  private lead(user: User | null): void {
    const isNew = !user?.termsSigned;
    // If the user is in the onboarding already when the record loads, don't restart the onboarding at its first step.
    const isInFirstSteps = this.store.getKey('first-steps') && location.pathname.startsWith('/create-user');
    this.store.setKey('first-steps', isNew);
    if (user?.blocked) void this.leadTo('user-blocked');
    else if (isNew && !isInFirstSteps) void this.leadTo('create-user/notifications');
  }

  private async leadTo(route: string): Promise<void> {
    await this.feedback.closeModals();
    await this.navigation.navigateRoot(route, { animated: true, animationDirection: 'forward' });
  }

  /**
   * Shows a toast if the user's record couldn't be loaded, except on the welcome page and the profile page, which show
   * the failure themselves.
   */
  private showUnread(): void {
    const isKnown = this.isRecordUnread() || /^\/(welcome|tabs\/tabs\/account)/.test(location.pathname);
    if (!isKnown) void this.feedback.showToast(translate('TOAST.ERRORS.serviceDown'), { duration: 5000 });
    this.isRecordUnread.set(true);
  }

  /** Updates a profile picture that came from the sign-in provider. A picture that the user has uploaded stays. */
  private async refreshPicture(identity: Identity, user: User): Promise<void> {
    if (!identity.attributes.zoneinfo || !user.profilePicture?.includes('http')) return;
    try {
      const picture = (await providerProfile(identity))?.profilePicture;
      // Don't replace a picture that the user has uploaded during the request.
      const isUnchanged = this.store.getObject('currentUser')?.profilePicture === user.profilePicture;
      if (picture && isUnchanged) await this.users.updateUserAttribute('profilePicture', picture);
    } catch (error) {
      this.logger.error(error, 'refreshPicture - Session Service');
    }
  }

  private async savedUser(): Promise<string | undefined> {
    return (await firstValueFrom(this.store.getDataFromLocalDb('userId', 'object')))?.id;
  }
}

/** Loads the page again for the next user, without saving anything that belongs to the last one. */
function restart(): void {
  preferences.close();
  location.reload();
}

function recordIdOf({ attributes }: Identity): string {
  return (!environment.production && environment.impersonateUserId) || attributes.sub;
}
