import { Injectable, inject } from '@angular/core';
import { pause } from 'app/api/look-again';
import type { User, UserPushToken } from 'app/api/models/user';
import { PushEndpoints } from 'app/auth/push-endpoints';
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
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { filter, firstValueFrom, merge, timeout } from 'rxjs';

const longestRegistration = 10_000;
const longestUnregistration = 5;

/** Registers the phone for push notifications, and hands over those that come. */
@Injectable({ providedIn: 'root' })
export class PushService extends PushEndpoints {
  private readonly permissions = inject(PermissionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly incoming = injectLater(() => import('./incoming-push.service').then((m) => m.IncomingPushService));

  private readonly inOrder = inCallOrder();
  private isListening = false;

  /** The name under which this phone gets its pushes. */
  readonly pushToken$ = this.store.key$('pushToken').pipe(filter(Boolean));

  /** The entry of this phone among those that get the user's pushes. */
  get currentPushToken(): UserPushToken | null {
    const token = this.store.getKey('pushToken');
    const entries = this.store.getObject('currentUser')?.pushTokens;
    return (token && entries?.find((entry) => entry.token === token)) || null;
  }

  get isCurrentTokenActive(): boolean {
    return this.currentPushToken !== null;
  }

  /** Tells whether pushes will come, after asking the user if need be. No answer in a browser, where none do. */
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

  /** At a start, users who have turned notifications off in the app aren't asked for them. */
  async startFor({ allowNotifications }: User): Promise<void> {
    const mayAsk = allowNotifications !== false;
    if (mayAsk || (await this.permissions.checkPermissions('push')) === 'granted') {
      await this.initialisePushNotifications();
    }
  }

  /** Waits until this phone is among those that get the user's pushes. Throws when that fails. */
  async registered(): Promise<void> {
    const changes = merge(this.pushToken$, this.store.object$('currentUser'));
    await firstValueFrom(
      changes.pipe(
        filter(() => this.isCurrentTokenActive),
        timeout(longestRegistration),
      ),
    );
  }

  private async addListeners(): Promise<boolean> {
    if ((await requestPushPermission()) !== 'granted') return false;
    void this.register().catch((error: unknown) => this.logger.error(error, 'Push Service: addListeners()'));
    return true;
  }

  private async register(): Promise<void> {
    await this.inOrder(() => this.unregisterLastUser());
    this.listen();
    await registerForPushes();
  }

  /** Whoever left the phone without a connection would still get their pushes here, under its old token. */
  private async unregisterLastUser(): Promise<void> {
    if (!(await preferences.get(hasTokenOfLastUser))) return;
    await unregisterFromPushes();
    // Android answers at once, and hands out the old token until it is gone.
    if (isAndroid) await pause(longestUnregistration);
    await preferences.remove(hasTokenOfLastUser);
  }

  /** Listens only once, however often the phone is registered: else a push would be handled twice. */
  private listen(): void {
    if (this.isListening) return;
    this.isListening = true;
    pushToken$.subscribe((token) => this.store.setKey('pushToken', token));
    receivedPush$.subscribe(async (data) => {
      this.logger.log('Push Received Event', 'service');
      await (await this.incoming()).showNotification(data);
    });
    tappedPush$.subscribe(async (data) => {
      this.logger.log('Push Action Event', 'service');
      await (await this.incoming()).onPushAction(data);
    });
  }
}
