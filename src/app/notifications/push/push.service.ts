import { Injectable, inject } from '@angular/core';
import type { User, UserPushToken } from 'app/api/models/user';
import { OwnPhoneService, phoneWithoutNews } from 'app/auth/pushes/own-phone.service';
import { dropToken, saveToken } from 'app/auth/pushes/own-tokens';
import { PushEndpoints } from 'app/auth/pushes/push-endpoints';
import { appReopened$ } from 'app/core/device/app';
import { isAndroid, isNative } from 'app/core/device/platform';
import { preferences } from 'app/core/device/preferences';
import {
  hasTokenOfLastUser,
  pushToken$,
  receivedPush$,
  registerForPushes,
  requestPushPermission,
  tappedPush$,
  unregisterFromPushes,
} from 'app/core/device/push';
import { inCallOrder } from 'app/core/in-call-order';
import { injectLater } from 'app/core/inject-later';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import {
  NEVER,
  delay,
  distinctUntilChanged,
  exhaustMap,
  filter,
  firstValueFrom,
  from,
  map,
  merge,
  switchMap,
  timeout,
} from 'rxjs';
import { noteQuestion, wasAskedThisMonth } from './last-question';

const longestRegistration = 10_000;
const longestUnregistration = 5_000;

/** Registers the phone for push notifications, and passes received and tapped pushes to `IncomingPushService`. */
@Injectable({ providedIn: 'root' })
export class PushService extends PushEndpoints {
  private readonly permissions = inject(PermissionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly network = inject(NetworkService);
  private readonly phone = inject(OwnPhoneService);
  private readonly follows = injectLater(() => import('app/hearts/follow-renewal').then((m) => m.FollowRenewal));
  private readonly loyalty = injectLater(() => import('app/loyalty/loyalty.service').then((m) => m.LoyaltyService));
  private readonly incoming = injectLater(() => import('./incoming-push.service').then((m) => m.IncomingPushService));

  private readonly inOrder = inCallOrder();
  private isListening = false;

  /** The token under which this phone receives its pushes. */
  readonly pushToken$ = this.store.key$('pushToken').pipe(filter(Boolean));

  /** The entry for this phone among the user's push tokens; null if there is none. */
  get currentPushToken(): UserPushToken | null {
    const token = this.store.getKey('pushToken');
    const entries = this.store.getObject('currentUser')?.pushTokens;
    return (token && entries?.find((entry) => entry.token === token)) || null;
  }

  get isCurrentTokenActive(): boolean {
    return this.currentPushToken !== null;
  }

  /** Asks for the push permission if necessary, and resolves to whether pushes will arrive; undefined in a browser. */
  async initialisePushNotifications(): Promise<boolean | void> {
    if (!isNative) return;
    try {
      const permission = await this.permissions.checkPermissions('push');
      if (permission === 'denied') void this.feedback.openModal('turn-notifications-on-modal', {}, 'datetime-modal');
      return permission !== null && permission !== 'denied' && (await this.addListeners());
    } catch (error) {
      this.logger.error(error, 'Initialise Push Function Error');
      return false;
    }
  }

  /**
   * Registers the phone for push notifications, and asks for the permission if necessary. Doesn't ask users who were
   * asked recently, or who have turned notifications off in the app.
   */
  async startFor(
    { allowNotifications }: Pick<User, 'allowNotifications'>,
    othersAsked?: Promise<unknown>,
  ): Promise<boolean | void> {
    // The phone may have been registered from the app's settings already.
    if (this.store.getKey('pushToken')) return true;
    const permission = await this.permissions.checkPermissions('push');
    // Ask only once in 30 days: on Android, a second refusal is final.
    if (permission !== 'granted' && (allowNotifications === false || (await wasAskedThisMonth()))) return false;
    // If the phone's settings block notifications, a modal explains this. Open it after all other dialogs.
    if (permission === 'denied') {
      await othersAsked;
      await this.feedback.modalsClosed();
    }
    return this.initialisePushNotifications();
  }

  /** Waits until this phone is registered for the user's pushes. Throws after 10 seconds. */
  async registered(): Promise<void> {
    const changes = merge(this.pushToken$, this.store.object$('currentUser'));
    await firstValueFrom(
      changes.pipe(
        filter(() => this.isCurrentTokenActive),
        timeout(longestRegistration),
      ),
    );
  }

  /** Starts to handle received and tapped pushes, even if no user is signed in. Only the first call has an effect. */
  listen(): void {
    if (this.isListening) return;
    this.isListening = true;
    void this.unregisterLastUser().catch(this.logFailure);
    pushToken$.subscribe((token) => void this.takeToken(token));
    this.phone.checked$.pipe(exhaustMap(() => this.renewNews().catch(this.logFailure))).subscribe();
    appReopened$.pipe(exhaustMap(() => this.followSettings().catch(this.logFailure))).subscribe();
    receivedPush$.subscribe(async (data) => {
      this.logger.log('Push Received Event', 'service');
      await (await this.incoming()).showNotification(data);
    });
    tappedPush$.subscribe(async (data) => {
      this.logger.log('Push Action Event', 'service');
      await (await this.incoming()).onPushAction(data);
    });
  }

  /** Registers the phone when the user comes back after allowing notifications in the phone's settings. */
  private async followSettings(): Promise<void> {
    const user = this.store.getObject('currentUser');
    if (!user || user.allowNotifications === false || this.store.getKey('pushToken')) return;
    if ((await this.permissions.checkPermissions('push')) === 'granted') await this.register();
  }

  private async takeToken(token: string): Promise<void> {
    const last = this.store.getKey('pushToken');
    this.store.setKey('pushToken', token);
    // Phones get a new push token now and then: save that the old one is no longer in use.
    if (last && last !== token) await dropToken();
    await saveToken(token);
    await this.phone.check();
  }

  private async addListeners(): Promise<boolean> {
    if ((await requestPushPermission()) !== 'granted') {
      await noteQuestion();
      return false;
    }
    void this.register().catch(this.logFailure);
    return true;
  }

  private async register(): Promise<void> {
    this.listen();
    await this.unregisterLastUser();
    await registerForPushes();
  }

  /**
   * If the last user signed out while offline, deletes the phone's push token, so that this user's pushes no longer
   * arrive.
   */
  private unregisterLastUser(): Promise<void> {
    return this.inOrder(async () => {
      if (!(await preferences.get(hasTokenOfLastUser))) return;
      // Android deletes the token only some seconds after `unregisterFromPushes` has returned, and only while Google's
      // servers can be reached. If the connection is lost before that, delete the token again later.
      const giveUp = () => from(unregisterFromPushes()).pipe(delay(isAndroid ? longestUnregistration : 0));
      // Android often reports a network again: don't start anew then.
      const reachesGoogle$ = this.network.status$.pipe(
        map(({ reachesGoogle }) => reachesGoogle),
        distinctUntilChanged(),
      );
      await firstValueFrom(reachesGoogle$.pipe(switchMap((reachesGoogle) => (reachesGoogle ? giveUp() : NEVER))));
      await dropToken();
      await preferences.remove(hasTokenOfLastUser);
    });
  }

  /**
   * Subscribes a newly registered phone to the notifications of the user's loyalty cards, and of the venues and
   * promoters that the user follows.
   */
  private async renewNews(): Promise<void> {
    const phone = await preferences.get(phoneWithoutNews);
    // Renew the loyalty cards first. After a failure, a retry skips the cards that are done, but repeats all venues and
    // promoters that the user follows.
    if (!phone || !(await (await this.loyalty()).renewNotifications())) return;
    if (!(await (await this.follows()).renewAll())) return;
    // If the phone has been registered again meanwhile, keep `phoneWithoutNews`: the new registration still has to be
    // subscribed to the notifications.
    if ((await preferences.get(phoneWithoutNews)) === phone) await preferences.remove(phoneWithoutNews);
  }

  private readonly logFailure = (error: unknown) => this.logger.error(error, 'Push Service: addListeners()');
}
