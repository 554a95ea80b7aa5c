import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getUserPushTokensQuery, updateUserMutation } from 'app/api/documents/users';
import { ErrorType, isFailure, orNull } from 'app/api/error-type';
import type { User, UserPushToken } from 'app/api/models/user';
import { readIdentity } from 'app/api/session';
import { preferences } from 'app/core/device/preferences';
import { inCallOrder } from 'app/core/in-call-order';
import { injectRetry } from 'app/core/network/retry';
import { StoreService } from 'app/core/store/store.service';
import { Subject } from 'rxjs';
import { givenUpTokens, presentToken } from './own-tokens';
import { PushEndpoints } from './push-endpoints';
import { withPushToken } from './push-entries';

/**
 * The preference that holds this phone's endpoint until pushes about the user's follows and loyalty cards go there,
 * too.
 */
export const phoneWithoutNews = 'phone-without-news';

/** Registers this phone for the user's pushes, and turns them on or off by the user's notification setting. */
@Injectable({ providedIn: 'root' })
export class OwnPhoneService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly endpoints = inject(PushEndpoints);

  private readonly inOrder = inCallOrder();
  private readonly checkLater = injectRetry(() => this.check());
  /** The endpoint and setting that were sent last. Nothing else changes them while the app runs. */
  private lastSetting?: string;
  /** The endpoint that replaced one refused by the backend. Only one is created until the app restarts. */
  private renewed?: UserPushToken | null;

  /** Emits when the phone is registered for the user's pushes, with the right notification setting. */
  readonly checked$ = new Subject<void>();

  /**
   * Registers the phone if necessary. To be called whenever the user's record has loaded, the notification setting
   * has changed, or the phone has got a token.
   */
  check(): Promise<void> {
    return this.inOrder(async () => {
      const token = this.store.getKey('pushToken');
      const user = this.store.getObject('currentUser');
      if (!token || !user) return;
      if (await this.reach(user, token)) this.checked$.next();
      else if (this.store.getObject('currentUser')?.id === user.id) this.checkLater();
    });
  }

  /**
   * Stops the user's pushes to this phone. Turns off its endpoint, too: pushes about follows and loyalty cards are
   * sent there whether or not the phone is in the user's record.
   */
  release(): Promise<void> {
    const registered = this.store.getKey('pushToken');
    const id = this.store.getObject('currentUser')?.id ?? readIdentity()?.attributes.sub;
    // Keeps a late check from registering the phone again.
    this.store.setKey('pushToken', null);
    return this.inOrder(async () => {
      // The user may sign out before the phone has registered in this run: then the saved token counts.
      const token = registered ?? (await presentToken());
      if (!token || !id) return;
      // Other devices may have been added or removed since the record was loaded.
      const user = orNull(await this.ask(getUserPushTokensQuery, { id }, 'user'));
      const phone = user?.pushTokens?.find((entry) => entry.token === token);
      if (!phone) return;
      const pushTokens = user!.pushTokens!.filter((entry) => entry.token !== token);
      // While the phone is in the record, its endpoint has to stay on, for when the user signs in again.
      if (!(await this.save(id, pushTokens))) return;
      await this.endpoints.toggleNotifications(token, phone.endpointArn!, false).catch(() => undefined);
    });
  }

  /**
   * Registers the phone for the user's pushes and applies their notification setting. Resolves to whether that
   * worked.
   */
  private async reach(user: User, token: string): Promise<boolean> {
    const known = this.entryIn(user, token);
    if (known) {
      const failure = await this.switchPushes(known);
      if (failure !== ErrorType.ERROR) return !failure;
    }
    const entry = known ? await this.renew(known) : await this.endpoints.createSNSPushToken();
    // The phone's last user may have had another setting, so this user's is applied before the phone is registered.
    return !!entry && !(await this.switchPushes(entry)) && this.enter(user, entry);
  }

  /**
   * Creates a new endpoint for one that the backend refuses: the push service deletes endpoints that it couldn't
   * reach. Null if that fails or returns the same endpoint.
   */
  private async renew({ token, endpointArn }: UserPushToken): Promise<UserPushToken | null> {
    this.renewed ??= await this.endpoints.createSNSPushToken();
    const isOther = this.renewed?.token === token && this.renewed?.endpointArn !== endpointArn;
    return isOther ? this.renewed : null;
  }

  private entryIn({ pushTokens }: User, token: string): UserPushToken | undefined {
    return pushTokens?.find((entry) => entry.token === token && entry.device === this.endpoints.deviceType);
  }

  private async enter({ id }: User, entry: UserPushToken): Promise<boolean> {
    // Other devices may have been added or removed since the record was loaded.
    const latest = await this.ask(getUserPushTokensQuery, { id }, 'user');
    if (isFailure(latest) || this.store.getObject('currentUser')?.id !== id) return false;
    const pushTokens = withPushToken(latest?.pushTokens, entry, await givenUpTokens());
    await preferences.set(phoneWithoutNews, entry.endpointArn!);
    if (!(await this.save(id, pushTokens))) return false;
    const user = this.store.getObject('currentUser');
    if (user?.id !== id) return false;
    this.store.setObject('currentUser', { ...user, pushTokens }, true);
    return true;
  }

  private async save(id: string | undefined, pushTokens: UserPushToken[]): Promise<boolean> {
    const input = { id, pushTokens, updatedAt: Date.now() };
    return !isFailure(await this.ask(updateUserMutation, { input }, 'user'));
  }

  /**
   * Turns pushes to this phone on or off by the user's setting; without one, they are on. Resolves to the failure, or
   * null.
   */
  private async switchPushes({ token, endpointArn }: UserPushToken): Promise<ErrorType | null> {
    const isOn = this.store.getObject('currentUser')?.allowNotifications !== false;
    const setting = `${endpointArn} ${isOn}`;
    if (setting === this.lastSetting) return null;
    // If the response is lost, the backend's setting is unknown and has to be sent again.
    this.lastSetting = undefined;
    const failure = await this.endpoints.toggleNotifications(token!, endpointArn!, isOn).then(
      (answer) => (answer ? null : ErrorType.ERROR),
      ({ cause }: Error) => cause as ErrorType,
    );
    if (!failure) this.lastSetting = setting;
    return failure;
  }
}
