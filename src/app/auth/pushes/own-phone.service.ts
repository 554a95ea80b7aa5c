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
 * The storage key for a new push endpoint of this phone. The entry is deleted once the endpoint is subscribed to the
 * pushes about the user's follows and loyalty cards.
 */
export const phoneWithoutNews = 'phone-without-news';

/** Registers this phone for the user's pushes, and turns them on or off by the user's notification setting. */
@Injectable({ providedIn: 'root' })
export class OwnPhoneService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly endpoints = inject(PushEndpoints);

  private readonly inOrder = inCallOrder();
  private readonly checkLater = injectRetry(() => this.check());
  /**
   * The push endpoint and notification setting that the backend saved last. They aren't sent again until one of them
   * changes.
   */
  private lastSetting?: string;
  /** The new push endpoint, if the backend refused the old one. Only one is created until the app restarts. */
  private renewed?: UserPushToken | null;

  /** Emits when the phone is registered for the user's pushes, with the right notification setting. */
  readonly checked$ = new Subject<void>();

  /**
   * Registers the phone for the user's pushes if necessary. Call this whenever the user's record has loaded, the
   * notification setting has changed, or the phone has got a push token.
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
   * Stops the user's pushes to this phone: removes the phone from the user's record, and turns off its push endpoint,
   * which would still receive pushes about follows and loyalty cards.
   */
  release(): Promise<void> {
    const registered = this.store.getKey('pushToken');
    const id = this.store.getObject('currentUser')?.id ?? readIdentity()?.attributes.sub;
    // Forget the token, so that a later `check` doesn't register the phone again.
    this.store.setKey('pushToken', null);
    return this.inOrder(async () => {
      // The user may sign out before the app has received the phone's push token: use the token saved by an earlier
      // run.
      const token = registered ?? (await presentToken());
      if (!token || !id) return;
      // Load the latest list of the user's devices, since it may have changed on another device.
      const user = orNull(await this.ask(getUserPushTokensQuery, { id }, 'user'));
      const phone = user?.pushTokens?.find((entry) => entry.token === token);
      if (!phone) return;
      const pushTokens = user!.pushTokens!.filter((entry) => entry.token !== token);
      // If the phone couldn't be removed from the user's record, it still counts as registered when the user signs in
      // again: leave its endpoint on.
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
    // Apply this user's notification setting before registering the phone, since the phone's last user may have had
    // another setting.
    return !!entry && !(await this.switchPushes(entry)) && this.enter(user, entry);
  }

  /**
   * Creates a new push endpoint if the backend refuses the old one: the push service deletes endpoints that it
   * couldn't reach. Null if the request fails, or if it returns the old endpoint.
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
    // Load the latest list of the user's devices, since it may have changed on another device.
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
   * Turns pushes to this phone on or off, as the user's notification setting says. If the user has never set it,
   * pushes are on. Resolves to the failure, or null if it worked.
   */
  private async switchPushes({ token, endpointArn }: UserPushToken): Promise<ErrorType | null> {
    const isOn = this.store.getObject('currentUser')?.allowNotifications !== false;
    const setting = `${endpointArn} ${isOn}`;
    if (setting === this.lastSetting) return null;
    // If the response is lost, it is unknown which setting the backend has saved: send the setting again next time.
    this.lastSetting = undefined;
    const failure = await this.endpoints.toggleNotifications(token!, endpointArn!, isOn).then(
      (answer) => (answer ? null : ErrorType.ERROR),
      ({ cause }: Error) => cause as ErrorType,
    );
    if (!failure) this.lastSetting = setting;
    return failure;
  }
}
