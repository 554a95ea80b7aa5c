import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getUserChangesQuery, getUserProfileQuery, updateUserMutation } from 'app/api/documents/users';
import { RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Event, RepeatEvent } from 'app/api/models/event';
import type { Ticket } from 'app/api/models/ticket';
import type { User } from 'app/api/models/user';
import { OwnChanges, withOwnFields } from 'app/api/own-changes';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { preferences } from 'app/core/device/preferences';
import { afterFirstContent } from 'app/core/first-content';
import { firstNotNull } from 'app/core/first-not-null';
import { injectLater } from 'app/core/inject-later';
import { isNotNull } from 'app/core/is-not-null';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import type { UserListName } from 'app/core/store/slots';
import { StoreService } from 'app/core/store/store.service';
import { untilLoaded } from 'app/core/until-loaded';
import { injectReading } from 'app/shared/lists/reading';
import { environment } from 'environments/environment';
import { type Observable, Subject, from } from 'rxjs';
import type { UserList } from './collections/user-list';
import type { Leaving } from './sign-out/leaving';
import type { Notice } from './sign-out/sign-out.service';

/** Loads and changes the signed-in user's record, which is saved in the store as `currentUser`. */
@Injectable({ providedIn: 'root' })
export class UserService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly record = slot(this.store.object$('currentUser'));
  private readonly analytics = inject(AnalyticsService);
  private readonly phone = injectLater(() => import('./pushes/own-phone.service').then((m) => m.OwnPhoneService));
  private readonly collections = injectLater(() =>
    import('./collections/user-collections.service').then((m) => m.UserCollectionsService),
  );
  private readonly signOut = injectLater(() => import('./sign-out/sign-out.service').then((m) => m.SignOutService));

  /** The user's recent changes to their record. They are applied to responses that may not include them yet. */
  readonly ownChanges = new OwnChanges<User>();

  /** Emits if the user gets blocked while using the app. */
  readonly blocked$ = new Subject<void>();

  /**
   * Reloads the fields of the user's record that may have changed elsewhere, such as a name that the user has edited on
   * another device. Runs automatically when the user returns to the app.
   */
  readonly readChanges = injectReading(async () => {
    const before = this.record();
    if (!before) return;
    const withOwn = this.ownChanges.latest();
    const latest = await this.ask(getUserChangesQuery, { id: before.id }, 'user');
    const user = this.record();
    if (isFailure(latest) || !latest || user?.id !== before.id) return;
    if (latest.status === RecordStatus.DELETED) return this.leaveDeleted();
    this.store.setObject('currentUser', { ...user, ...withOwn(latest), ...changedFields(before, user) }, true);
    if (latest.blocked && !user?.blocked) this.blocked$.next();
    void this.checkPushToken();
  });

  /** Loads the user's record; null if the user has no record yet. If the account was deleted, signs the user out. */
  async fetchUser(id: string): Promise<User | null | ErrorType> {
    const before = this.record();
    const answer = await this.ask(getUserProfileQuery, { id }, 'user');
    if (isFailure(answer) || !answer) return answer;
    if (answer.status === RecordStatus.DELETED) {
      void this.leaveDeleted();
      return answer;
    }
    // Keep the changes that the user made during the request, since they are newer than the response.
    const user = { ...answer, ...changedFields(before, this.record()) };
    void preferences.setJson('zelk-categories', user.categories);
    void preferences.set('zelk-setup-complete', 'true');
    if (isNotNull(user.allowLocation)) this.store.setKey('zelk-location', user.allowLocation, true);
    void afterFirstContent().then(() => {
      // Load the user's follows, unless the page that lists them has loaded them already.
      if (!this.store.getList('userPlaces')) void this.getUserSubscriptions();
    });
    return user;
  }

  /**
   * Sets the user's record, and saves a copy on the device. Null means that the user has no record yet, and deletes
   * the copy.
   */
  setUser(user: User | null): void {
    this.store.setObject('currentUser', user, true);
    if (!user) return;
    this.analytics.identify(user);
    this.analytics.trackEvent('Active User');
    if (user.appVersion !== environment.appVersion) {
      void this.updateUserAttribute('appVersion', environment.appVersion);
    }
    this.setUserStores(user);
    void this.checkPushToken();
  }

  setUserStores({ id, linkedCards }: User): void {
    this.store.setObject('userId', { id: id! }, true);
    // Null means that the linked cards are unknown, and an empty list that the user has none.
    this.store.setObject('user-linked-cards', linkedCards === undefined ? null : (linkedCards ?? []));
  }

  setStoreFromLocalDatabase(): void {
    for (const name of ['userEvents', 'userOffers', 'userLoyalty', 'userPlacesLists'] as const) {
      this.store.setListToLocalDatabase(name);
    }
  }

  /**
   * Changes a field of the user's record in the app at once, and sends the change to the backend. If the request
   * fails, it isn't retried.
   */
  async updateUserAttribute<Field extends keyof User>(field: Field, value: User[Field]): Promise<void> {
    const user = await firstNotNull(this.store.object$('currentUser'));
    if (user[field] !== value) await this.updateUserData({ [field]: value });
  }

  /** Like `updateUserAttribute`, but for several fields. */
  async updateUserData(changes: Partial<User>): Promise<void> {
    const user = await firstNotNull(this.store.object$('currentUser'));
    void this.sendChanges(user, changes);
    this.store.updateObject('currentUser', changes);
  }

  /**
   * Sends changes of the user's record to the backend, and changes the record in the app only if that worked. Emits
   * the record's id or the failure; null if no record is loaded.
   */
  updateUserInDb$(changes: Partial<User>): Observable<string | ErrorType | null> {
    return from(this.updateUserInDb(changes));
  }

  /** Keeps the phone registered for the user's pushes, if it has a push token. */
  async checkPushToken(): Promise<void> {
    if (this.store.getKey('pushToken')) await (await this.phone()).check();
  }

  async logout(notice?: Notice, leaving?: Leaving): Promise<void> {
    await (await this.signOut()).logout(notice, leaving);
  }

  // Methods that load the user's lists. Each resolves to whether the requested page has loaded.

  getUserBookings(nextToken?: string | null): Promise<boolean> {
    return this.readList(() => import('./collections/own-bookings').then((m) => m.ownBookings), !!nextToken);
  }

  getUserTables(): Promise<boolean> {
    return this.readList(() => import('./collections/own-tables').then((m) => m.ownTables));
  }

  /** Loads the tickets for an event or, without an event, all the user's tickets. */
  getUserTickets(next = false, event?: Event | RepeatEvent | null, pageSize?: number): Promise<boolean> {
    const list = () => import('./collections/own-tickets').then((m) => m.ownTickets(event, pageSize));
    return this.readList(list, next);
  }

  /** Adds new tickets to the user's list and its saved copy at once, and reloads the list. */
  async addUserTickets(tickets: Ticket[]): Promise<void> {
    const user = this.record();
    const load = () => Promise.all([import('./collections/found-tickets'), this.collections()]);
    const [{ addFoundTickets }, collections] = await untilLoaded(load);
    // Ignore the tickets if another user has signed in meanwhile.
    if (this.record()?.id === user?.id) await addFoundTickets(tickets, collections, this.store);
  }

  getUserSubscriptions(next = false): Promise<boolean> {
    return this.readList(() => import('./collections/own-follows').then((m) => m.ownFollows), next);
  }

  /** Signs out a user whose account was deleted, perhaps on another device. */
  private leaveDeleted(): Promise<void> {
    return this.logout({ message: translate('AUTH.gone'), duration: 2000 }, 'account gone');
  }

  private async readList<Name extends UserListName>(load: () => Promise<UserList<Name>>, next = false) {
    const [collections, list] = await untilLoaded(() => Promise.all([this.collections(), load()]));
    return !!(await collections.read(list, next));
  }

  private async updateUserInDb(changes: Partial<User>): Promise<string | ErrorType | null> {
    const user = this.record();
    if (!user) return null;
    const answer = await this.sendChanges(user, changes);
    if (isFailure(answer)) return answer;
    const current = this.record();
    if (current?.id === user.id) this.store.setObject('currentUser', { ...current, ...changes }, true);
    return answer?.id ?? null;
  }

  private async sendChanges(user: User, changes: Partial<User>): Promise<User | ErrorType> {
    const input = { ...changes, id: user.id, updatedAt: Date.now() };
    const answer = await this.ask(updateUserMutation, { input }, 'user');
    if (!isFailure(answer)) this.ownChanges.add((read) => withOwnFields(read, user, changes));
    return answer;
  }
}

function changedFields(before: User | null, now: User | null): Partial<User> {
  const fields = Object.entries(now ?? {});
  return Object.fromEntries(fields.filter(([field, value]) => value !== before?.[field as keyof User]));
}
