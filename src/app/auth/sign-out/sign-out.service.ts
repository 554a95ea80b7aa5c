import { Injectable, inject } from '@angular/core';
import { endSession } from 'app/api/end-session';
import type { City } from 'app/api/models/city';
import { waitFor } from 'app/api/retries';
import { hasSession, readIdentity, readRefreshToken } from 'app/api/session';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { localNotifications } from 'app/core/device/local-notifications';
import { pageStorage } from 'app/core/device/page-storage';
import { isPreference, preferences } from 'app/core/device/preferences';
import { hasTokenOfLastUser, unregisterFromPushes } from 'app/core/device/push';
import { welcomePage } from 'app/core/device/welcome-page';
import { keptLink } from 'app/core/kept-link';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { type AroundMeCity, isAroundMe } from 'app/location/city.model';
import { firstValueFrom } from 'rxjs';
import { OwnPhoneService } from '../pushes/own-phone.service';
import { type Leaving, staysAfter } from './leaving';

/** The maximum time, in milliseconds, for which a sign-out waits until the user's pushes to this phone are stopped. */
const longestRelease = 5000;
const longestGoodbye = 2000;

/** The storage key for the signed-in user's id. At the next start, the id tells whose data is on the device. */
const savedUser = 'zelkstorage-object-userId';

/** A toast that the user sees before being signed out. */
export interface Notice {
  message: string;
  header?: string;
  duration: number;
}

/** Signs users out, and deletes their data from the device. */
@Injectable({ providedIn: 'root' })
export class SignOutService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly analytics = inject(AnalyticsService);
  private readonly phone = inject(OwnPhoneService);
  private leaving?: Promise<void>;
  private forgetting?: Promise<void>;

  /** Signs the user out and restarts the app at the welcome page, after showing the notice if there is one. */
  logout(notice?: Notice, leaving: Leaving = 'by hand'): Promise<void> {
    return (this.leaving ??= this.leave(notice, leaving));
  }

  /**
   * Deletes the last user's data and restarts the app at the welcome page. Call this if the last user's session has
   * ended, or if another user has signed in.
   */
  forgetUser(): Promise<void> {
    // Don't start a second sign-out while one is running. For example, the session of a deleted account may end while
    // the user still sees the toast about the deletion.
    return this.leaving ?? (this.forgetting ??= this.forget('put out'));
  }

  private async forget(leaving: Leaving): Promise<void> {
    const isSignedIn = leaving !== 'put out';
    const leaver = this.store.getObject('currentUser')?.id ?? readIdentity()?.attributes.sub;
    const hasEnded = !isSignedIn && (await this.hasSessionEnded());
    // Unregistering the phone from pushes may fail offline. With the preference below, the next start tries again.
    const unregistered = unregisterFromPushes().catch(() => undefined);
    void preferences.set(hasTokenOfLastUser, 'true');
    if (isSignedIn) await Promise.race([waitFor(longestRelease), this.phone.release()]);
    const session = isSignedIn ? readRefreshToken() : null;
    const cities = await this.chosenCities();
    const stays = (key: string) => staysAfter(leaving, key, leaver);
    // The phone may end the app at any moment. So delete the user's id after all other data: as long as the id is saved,
    // the app deletes what is left before it shows anything to another user.
    await preferences
      .clear((key) => key === savedUser || stays(key))
      .then(() => preferences.remove(savedUser))
      .catch((error: unknown) => console.error(error));
    // Delete the session only if it is still this user's. If their session has ended, a session on the device belongs
    // to the next user.
    if (isSignedIn) {
      // Delete the session after the saved user id. With an id but no session, other windows would report an expired
      // session, and the next start of the app would restore the session.
      this.store.setKey('authenticated', false);
      // Remove the keys in alphabetical order. The sign-in client notifies other tabs once "refreshToken" is removed.
      // By then, "idToken" must be removed, too, since the other tabs read the user from it.
      for (const key of pageStorage.keys().sort()) if (!isPreference(key)) pageStorage.removeItem(key);
    }
    // The browser's back button may restore this page as it is now, without a user. Load it again then.
    addEventListener('pageshow', ({ persisted }) => persisted && location.reload());
    this.store.resetAllStores();
    // Delete what was saved in the meantime, too.
    void preferences.clear(stays);
    if (hasEnded) void keptLink.saveForNextSignIn(leaver);
    for (const { name, city } of cities) this.store.setObject(name, city, true);
    const seen = new Date().toISOString();
    // Wait only for these four preferences. Preferences are written in the order of the calls, so all changes above are
    // saved by then.
    const written = [
      preferences.setJson('places-guide-modal', true),
      preferences.setJson('events-guide-modal', true),
      preferences.set('main-guide-shown', seen),
      preferences.set('plan-your-day-guide', seen),
    ];
    preferences.close();
    const toldOthers = Promise.allSettled([unregistered, localNotifications.cancelAll(), this.analytics.forgetUser()]);
    await Promise.allSettled([...written, Promise.race([waitFor(longestGoodbye), toldOthers])]);
    // End the session last, since the requests above still need its tokens.
    if (session) void endSession(session).catch(() => undefined);
    location.href = hasEnded ? `${welcomePage}?signedOut=true` : welcomePage;
  }

  /**
   * Whether the session has expired: the session is deleted, but the user's id is still saved. If the user has signed
   * out in another window, or the browser's storage was cleared, both are deleted.
   */
  private async hasSessionEnded(): Promise<boolean> {
    return !hasSession() && !!(await preferences.get(savedUser));
  }

  /** The chosen cities. Only some pages load them into the store, so they may have to be read from the preferences. */
  private async chosenCities() {
    const names = ['city', 'lastMainCitySelected'] as const;
    const all = this.store.getList('cities') ?? (await firstValueFrom(this.store.getDataFromLocalDb('cities', 'list')));
    return Promise.all(
      names.map(async (name) => {
        const city =
          this.store.getObject(name) ?? (await firstValueFrom(this.store.getDataFromLocalDb(name, 'object')));
        return { name, city: (isAroundMe(city) ? nearestCity(city, all?.items) : city) ?? null };
      }),
    );
  }

  private async leave(notice: Notice | undefined, leaving: Leaving): Promise<void> {
    if (notice) {
      void this.feedback.showToast(notice.message, notice);
      await waitFor(notice.duration);
    } else {
      void this.feedback.showLoading();
    }
    await (this.forgetting ??= this.forget(leaving));
  }
}

/**
 * Returns the city that replaces "around me" as the chosen city: the nearest one. "Around me" contains the last user's
 * position, which the next user must not see.
 */
function nearestCity({ nearestCity }: AroundMeCity, cities: City[] = []): City | undefined {
  // If the nearest city is unknown or no longer in the list, take the first city: the list is sorted by distance.
  return cities.find(({ title }) => title === nearestCity) ?? cities[0];
}
