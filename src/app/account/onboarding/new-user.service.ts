import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { backendEnv } from 'app/api/backend-env';
import {
  createNewUserMutation,
  getUserByUsernameQuery,
  registerInvitedSignUpQuery,
  updateUserMutation,
} from 'app/api/documents/users';
import { isFailure, orNull } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import type { User, UserPushToken } from 'app/api/models/user';
import type { SignUpAnswers, SignUpData } from 'app/auth/sign-up-data';
import { UserService } from 'app/auth/user.service';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { genderName, signInSource } from 'app/core/analytics/user-properties';
import { NotificationType } from 'app/core/device/haptics';
import { pageStorage } from 'app/core/device/page-storage';
import { isNative } from 'app/core/device/platform';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { StoreService } from 'app/core/store/store.service';
import { TapticService } from 'app/core/taptic.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { urlFriendly } from 'app/core/utils/helpers/text';
import { isAroundMe } from 'app/location/city.model';
import { PushService } from 'app/notifications/push/push.service';
import { firstValueFrom } from 'rxjs';
import { completedRecord, newRecord } from './new-record';

/** Creates the record of a user who has completed the onboarding. */
@Injectable({ providedIn: 'root' })
export class NewUserService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);
  private readonly push = inject(PushService);
  private readonly permissions = inject(PermissionsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly taptics = inject(TapticService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private hasTried = false;

  /**
   * Creates the user's record. If a record exists, but the onboarding wasn't finished, completes that record. Resolves
   * to null after a failure, which the user sees in a toast.
   */
  async createNewUser(data: SignUpData): Promise<User | null> {
    try {
      const isSaved = await this.save(data);
      this.trackAnswers(data.answers);
      if (!isSaved) return this.showRefusal();
      void this.taptics.notification(NotificationType.Success);
      this.store.setKey('zelk-setup-complete', 'true', true);
      this.store.setKey('first-steps', false);
      void this.addCity();
      return this.store.getObject('currentUser');
    } catch (error) {
      this.logger.error(error, 'createNewUser - New User Service');
      const [message, header] = [translate('CREATE_USER.failed'), translate('COMMON.wentWrong')];
      void this.users.logout({ message, header, duration: 3000 });
      return null;
    }
  }

  /**
   * The public name for the user's lists, made from the Instagram handle or the user's own name. Null if the user has
   * neither a handle nor a name.
   */
  async generateUsername({ id, social, firstName, lastName }: User): Promise<string | null> {
    const name = urlFriendly(social?.instagram || `${firstName ?? ''}${lastName ?? ''}`);
    const others = name && (await this.getUserByUsername(name))?.items.filter((user) => user.id !== id);
    if (!others || !others.length) return name || null;
    const digits = Array.from({ length: 4 }, () => Math.floor(Math.random() * 4));
    return name + digits.join('');
  }

  async getUserByUsername(username: string): Promise<PagedList<User> | null> {
    const found = orNull(await this.ask(getUserByUsernameQuery, { username }, 'guest'));
    return found?.items.length ? found : null;
  }

  /** Tells the backend which user has invited the new user. Sends this only once per device. */
  async checkAndAddToUsersShareCount(newUserId: string): Promise<boolean | void> {
    const inviter = pageStorage.getItem('invitedBy');
    if (!inviter || pageStorage.getItem('invitedByTriggered')) return;
    const input = JSON.stringify({ invitedUserId: newUserId, inviteeUserId: inviter, env: backendEnv });
    const answer = await this.ask(registerInvitedSignUpQuery, { arguments: input }, 'user');
    pageStorage.setItem('invitedByTriggered', 'true');
    return !isFailure(answer) && JSON.parse(answer).statusCode === 200;
  }

  private async save(data: SignUpData): Promise<boolean> {
    const stored = this.store.getObject('currentUser');
    const record = newRecord(data, {
      city: this.cityTitle(),
      pushToken: await this.pushToken(),
    });
    if (stored) {
      const changes = completedRecord(stored, record, data.answers);
      const name = stored.username ? {} : await this.publicName({ ...stored, ...changes });
      return !isFailure(await firstValueFrom(this.users.updateUserInDb$({ ...changes, ...name })));
    }
    const user = { ...record, ...(await this.publicName(record)) };
    if (!(await this.create(user))) return false;
    this.welcome(user, data.identity.username);
    return true;
  }

  /**
   * Creates the user's record. On a retry, also updates it, because the first attempt may have created it with older
   * answers.
   */
  private async create(user: User): Promise<boolean> {
    const mayExist = this.hasTried;
    this.hasTried = true;
    if (isFailure(await this.createOnce(createNewUserMutation, user))) return false;
    return !mayExist || !isFailure(await this.ask(updateUserMutation, { input: user }, 'user'));
  }

  /**
   * An object with the user's public name as `username`. Without a name, the object is empty, because the backend
   * refuses an empty `username`.
   */
  private async publicName(user: User): Promise<Pick<User, 'username'>> {
    const username = await this.generateUsername(user);
    return username ? { username } : {};
  }

  private welcome(user: User, accountName: string): void {
    const none = { items: [], nextToken: null };
    this.checkAndAddToUsersShareCount(user.id!).catch((error: unknown) =>
      this.logger.error(error, 'checkAndAddToUsersShareCount - New User Service'),
    );
    this.store.setList('userBookings', none);
    this.users.setUser({ ...user, userEvents: none, offers: none, linkedCards: [] });
    this.analytics.trackEvent('Sign Up', { source: signInSource(accountName) });
  }

  private async pushToken(): Promise<UserPushToken | null> {
    const isAllowed = isNative && (await this.permissions.checkPermissions('push')) === 'granted';
    return isAllowed ? this.push.createSNSPushToken() : null;
  }

  /**
   * Saves the user's city in their record. Waits until the city is known: for a new user, the app finds it only once
   * the tabs are open.
   */
  private async addCity(): Promise<void> {
    await firstNotNull(this.store.object$('city'));
    if (!this.store.getObject('currentUser')?.city) await this.users.updateUserAttribute('city', this.cityTitle());
  }

  private cityTitle(): string | null {
    const city = this.store.getObject('city');
    return (isAroundMe(city) ? city.nearestCity : city?.title) ?? null;
  }

  private trackAnswers({ gender }: SignUpAnswers): void {
    const city = this.store.getObject('city');
    const title = this.cityTitle();
    if (gender) this.analytics.trackEvent('User Gender', { gender: genderName(gender) });
    if (title) this.analytics.trackEvent('User City', { title });
    if (city && 'country' in city && city.country) this.analytics.trackEvent('User Country', { title: city.country });
  }

  private showRefusal(): null {
    const [message, header] = [translate('CREATE_USER.refused'), translate('CREATE_USER.refusedTitle')];
    void this.feedback.showToast(message, { header, duration: 3000 });
    void this.taptics.notification(NotificationType.Error);
    return null;
  }
}
