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

/** In seconds. */
const longestRelease = 5000;
const longestGoodbye = 2000;

/** By it the next start knows its user. */
const savedUser = 'zelkstorage-object-userId';

/** What a user reads before they are signed out. */
export interface Notice {
  message: string;
  header?: string;
  duration: number;
}

/** Signs users out, and forgets all that the phone keeps of them. */
@Injectable({ providedIn: 'root' })
export class SignOutService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly analytics = inject(AnalyticsService);
  private readonly phone = inject(OwnPhoneService);
  private leaving?: Promise<void>;
  private forgetting?: Promise<void>;

  /** Signs the user out and starts the app anew at the welcome page, after a notice if there is one to read. */
  logout(notice?: Notice, leaving: Leaving = 'by hand'): Promise<void> {
    return (this.leaving ??= this.leave(notice, leaving));
  }

  /**
   * Leaves nothing of the last user but the chosen city and what `staysAfter` names, and starts the app anew at the
   * welcome page. Of whoever was put out there is no session any more; it may be the next user's already. Whose session
   * has ended by itself is told so, and comes back to where they were once somebody signs in. With a deleted account the
   * session ends, too, while its user still reads the notice.
   */
  forgetUser(): Promise<void> {
    return this.leaving ?? (this.forgetting ??= this.forget('put out'));
  }

  private async forget(leaving: Leaving): Promise<void> {
    const isSignedIn = leaving !== 'put out';
    const leaver = this.store.getObject('currentUser')?.id ?? readIdentity()?.attributes.sub;
    const hasEnded = !isSignedIn && (await this.hasSessionEnded());
    // It may come to nothing without a connection: the next start does it again.
    const unregistered = unregisterFromPushes().catch(() => undefined);
    void preferences.set(hasTokenOfLastUser, 'true');
    if (isSignedIn) await Promise.race([waitFor(longestRelease), this.phone.release()]);
    const session = isSignedIn ? readRefreshToken() : null;
    const cities = await this.chosenCities();
    if (isSignedIn) {
      // Earlier than the session: by it other windows know that nobody has signed out, and a phone that ends the app now
      // doesn't bring the session back.
      await preferences.remove(savedUser).catch(() => undefined);
      this.store.setKey('authenticated', false);
      // The client tells other tabs as soon as its "refreshToken" is gone: "idToken", by which they know the user, goes first.
      for (const key of pageStorage.keys().sort()) if (!isPreference(key)) pageStorage.removeItem(key);
    }
    this.store.resetAllStores();
    void preferences.clear((key) => staysAfter(leaving, key, leaver));
    if (hasEnded) void keptLink.saveForNextSignIn(leaver);
    for (const { name, city } of cities) this.store.setObject(name, city, true);
    const seen = new Date().toISOString();
    // The preferences are written in call order: once these are there, the ones above are, too.
    const written = [
      preferences.setJson('places-guide-modal', true),
      preferences.setJson('events-guide-modal', true),
      preferences.set('main-guide-shown', seen),
      preferences.set('plan-your-day-guide', seen),
    ];
    preferences.close();
    const toldOthers = Promise.allSettled([unregistered, localNotifications.cancelAll(), this.analytics.forgetUser()]);
    await Promise.allSettled([...written, Promise.race([waitFor(longestGoodbye), toldOthers])]);
    // Not earlier: what was asked for the user has to be done by then.
    if (session) void endSession(session).catch(() => undefined);
    location.href = hasEnded ? `${welcomePage}?signedOut=true` : welcomePage;
  }

  /** Whoever signs out in another window, or empties the browser's storage, takes the saved user along. */
  private async hasSessionEnded(): Promise<boolean> {
    return !hasSession() && !!(await preferences.get(savedUser));
  }

  /** Only some pages bring the saved cities into the store, so the phone's copy may have to be read. */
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

/** Stands in for the user's surroundings, which would tell the next user where they were. The nearest cities come first. */
function nearestCity({ nearestCity }: AroundMeCity, cities: City[] = []): City | undefined {
  return cities.find(({ title }) => title === nearestCity) ?? cities[0];
}
