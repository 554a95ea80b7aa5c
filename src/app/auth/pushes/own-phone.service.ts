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

/** Holds this phone's endpoint until the news of all that the user follows, and of their cards, go there, too. */
export const phoneWithoutNews = 'phone-without-news';

/** Keeps this phone among those that get the user's pushes, and its endpoint as the user's one switch says. */
@Injectable({ providedIn: 'root' })
export class OwnPhoneService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly endpoints = inject(PushEndpoints);

  private readonly inOrder = inCallOrder();
  private readonly checkLater = injectRetry(() => this.check());
  /** Which endpoint was set last, and how: nobody else does it while the app runs. */
  private lastSetting?: string;
  /** Made in place of an endpoint that the backend had refused: once while the app runs. */
  private renewed?: UserPushToken | null;

  /** The user's pushes come to this phone, or are held back, as they should. */
  readonly checked$ = new Subject<void>();

  /** To be called whenever the user's record was read, their switch was moved, or the phone has got a token. */
  check(): Promise<void> {
    return this.inOrder(async () => {
      const token = this.store.getKey('pushToken');
      const user = this.store.getObject('currentUser');
      if (!token || !user) return;
      if (await this.reach(user, token)) this.checked$.next();
      else if (this.store.getObject('currentUser')?.id === user.id) this.checkLater();
    });
  }

  /** Ends the user's pushes to this phone; those of followed places and loyalty cards go by its endpoint alone. */
  release(): Promise<void> {
    const registered = this.store.getKey('pushToken');
    const id = this.store.getObject('currentUser')?.id ?? readIdentity()?.attributes.sub;
    // No check that comes late brings the phone back.
    this.store.setKey('pushToken', null);
    return this.inOrder(async () => {
      // Whoever is quick leaves before this start has registered the phone.
      const token = registered ?? (await presentToken());
      if (!token || !id) return;
      // Other phones have come and gone since the record was read.
      const user = orNull(await this.ask(getUserPushTokensQuery, { id }, 'user'));
      const phone = user?.pushTokens?.find((entry) => entry.token === token);
      if (!phone) return;
      const pushTokens = user!.pushTokens!.filter((entry) => entry.token !== token);
      // A phone that stays in the record has to ring when the user comes back to it.
      if (!(await this.save(id, pushTokens))) return;
      await this.endpoints.toggleNotifications(token, phone.endpointArn!, false).catch(() => undefined);
    });
  }

  /** Tells whether the user's pushes come to this phone, or are held back, as they should. */
  private async reach(user: User, token: string): Promise<boolean> {
    const known = this.entryIn(user, token);
    if (known) {
      const failure = await this.switchPushes(known);
      if (failure !== ErrorType.ERROR) return !failure;
    }
    const entry = known ? await this.renew(known) : await this.endpoints.createSNSPushToken();
    // The phone's last user may have had another wish: no push comes before this one's is known.
    return !!entry && !(await this.switchPushes(entry)) && this.enter(user, entry);
  }

  /** What the backend refuses may be gone for good: the push service drops endpoints that it couldn't reach. */
  private async renew({ token, endpointArn }: UserPushToken): Promise<UserPushToken | null> {
    this.renewed ??= await this.endpoints.createSNSPushToken();
    const isOther = this.renewed?.token === token && this.renewed?.endpointArn !== endpointArn;
    return isOther ? this.renewed : null;
  }

  private entryIn({ pushTokens }: User, token: string): UserPushToken | undefined {
    return pushTokens?.find((entry) => entry.token === token && entry.device === this.endpoints.deviceType);
  }

  private async enter({ id }: User, entry: UserPushToken): Promise<boolean> {
    // The phone may have been registered long after the record was read, while others have come and gone.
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

  /** Lets pushes through to this phone, or holds them back. Who has never chosen gets them. Answers with the failure. */
  private async switchPushes({ token, endpointArn }: UserPushToken): Promise<ErrorType | null> {
    const isOn = this.store.getObject('currentUser')?.allowNotifications !== false;
    const setting = `${endpointArn} ${isOn}`;
    if (setting === this.lastSetting) return null;
    // Perhaps only the answer gets lost.
    this.lastSetting = undefined;
    const failure = await this.endpoints.toggleNotifications(token!, endpointArn!, isOn).then(
      (answer) => (answer ? null : ErrorType.ERROR),
      ({ cause }: Error) => cause as ErrorType,
    );
    if (!failure) this.lastSetting = setting;
    return failure;
  }
}
