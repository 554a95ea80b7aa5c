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

/** In milliseconds. */
const longestRelease = 5000;
const longestGoodbye = 2000;

/** The preference with the user's id, which tells the next start who is signed in. */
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
   * Deletes the last user's data, except the chosen city and what `staysAfter` allows, and restarts the app at the
   * welcome page. Leaves the session alone: it has ended, or already belongs to the next user. If it has expired, the
   * welcome page says so, and the next sign-in returns the user to their page.
   * During a sign-out, this only waits for it: a deleted account ends the session while its user still reads the
   * notice.
   */
  forgetUser(): Promise<void> {
    return this.leaving ?? (this.forgetting ??= this.forget('put out'));
  }

  private async forget(leaving: Leaving): Promise<void> {
    const isSignedIn = leaving !== 'put out';
    const leaver = this.store.getObject('currentUser')?.id ?? readIdentity()?.attributes.sub;
    const hasEnded = !isSignedIn && (await this.hasSessionEnded());
    // Unregistering may fail offline. The preference below makes the next start try again.
    const unregistered = unregisterFromPushes().catch(() => undefined);
    void preferences.set(hasTokenOfLastUser, 'true');
    if (isSignedIn) await Promise.race([waitFor(longestRelease), this.phone.release()]);
    const session = isSignedIn ? readRefreshToken() : null;
    const cities = await this.chosenCities();
    if (isSignedIn) {
      // The saved user is deleted before the session. Other windows then know that the session hasn't expired, and if
      // the phone closes the app now, the next start doesn't restore the session.
      await preferences.remove(savedUser).catch(() => undefined);
      this.store.setKey('authenticated', false);
      // The client notifies other tabs once "refreshToken" is removed. In this order, "idToken", by which they
      // recognise the user, is removed first.
      for (const key of pageStorage.keys().sort()) if (!isPreference(key)) pageStorage.removeItem(key);
    }
    this.store.resetAllStores();
    void preferences.clear((key) => staysAfter(leaving, key, leaver));
    if (hasEnded) void keptLink.saveForNextSignIn(leaver);
    for (const { name, city } of cities) this.store.setObject(name, city, true);
    const seen = new Date().toISOString();
    // The preferences are written in call order: once these are saved, the changes above are, too.
    const written = [
      preferences.setJson('places-guide-modal', true),
      preferences.setJson('events-guide-modal', true),
      preferences.set('main-guide-shown', seen),
      preferences.set('plan-your-day-guide', seen),
    ];
    preferences.close();
    const toldOthers = Promise.allSettled([unregistered, localNotifications.cancelAll(), this.analytics.forgetUser()]);
    await Promise.allSettled([...written, Promise.race([waitFor(longestGoodbye), toldOthers])]);
    // The session ends last, since requests that were sent for the user above still need it.
    if (session) void endSession(session).catch(() => undefined);
    location.href = hasEnded ? `${welcomePage}?signedOut=true` : welcomePage;
  }

  /**
   * Whether the session has expired. False after a sign-out in another window, or if the browser's storage was
   * cleared: then the saved user is missing, too.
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
 * Replaces the chosen "around me" by the nearest city, since it would tell the next user where the last one was.
 * Without a match, it is the first of `cities`, which are sorted by distance.
 */
function nearestCity({ nearestCity }: AroundMeCity, cities: City[] = []): City | undefined {
  return cities.find(({ title }) => title === nearestCity) ?? cities[0];
}
