import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getUserPushTokensQuery, updateUserMutation } from 'app/api/documents/users';
import { isFailure } from 'app/api/error-type';
import { pause } from 'app/api/look-again';
import { readIdentity } from 'app/api/session';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { localNotifications } from 'app/core/device/local-notifications';
import { pageStorage } from 'app/core/device/page-storage';
import { preferences } from 'app/core/device/preferences';
import { welcomePage } from 'app/core/device/welcome-page';
import { chosenLanguage, keepChosenLanguage } from 'app/core/language/language.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
// Declares the cities in the store.
import type {} from 'app/location/city.model';
import { firstValueFrom } from 'rxjs';

const longestGoodbye = 2;

/** Lets go of a user. What the phone keeps of anybody is forgotten here. */
@Injectable({ providedIn: 'root' })
export class SignOutService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly analytics = inject(AnalyticsService);
  private leaving?: Promise<void>;
  private forgetting?: Promise<void>;

  /** Signs the user out and starts the app anew at the welcome page, after a notice if there is one to read. */
  logout(notice?: { message: string; header?: string; duration: number }): Promise<void> {
    return (this.leaving ??= this.leave(notice));
  }

  /**
   * Leaves nothing of the last user but the chosen city and language, and starts the app anew at the welcome page. The
   * session may be the next user's already.
   */
  forgetUser({ endSession = false } = {}): Promise<void> {
    return (this.forgetting ??= this.forget(endSession));
  }

  private async forget(endSession: boolean): Promise<void> {
    const cities = await this.chosenCities();
    const language = await chosenLanguage();
    const wasInvited = await preferences.getJson('shown-mailing-modal');
    // The client tells other tabs as soon as its "refreshToken" is gone: "idToken", by which they know the user, goes first.
    if (endSession) for (const key of pageStorage.keys().sort()) pageStorage.removeItem(key);
    this.store.resetAllStores();
    void preferences.clear();
    if (language) keepChosenLanguage(language);
    for (const { name, city } of cities) this.store.setObject(name, city, true);
    const seen = new Date().toISOString();
    // The preferences are written in call order: with these, what stands above is there too.
    const written = [
      preferences.setJson('places-guide-modal', true),
      preferences.setJson('events-guide-modal', true),
      preferences.set('main-guide-shown', seen),
      preferences.set('plan-your-day-guide', seen),
      preferences.setJson('shown-mailing-modal', wasInvited),
    ];
    preferences.close();
    const toldOthers = Promise.allSettled([localNotifications.cancelAll(), this.analytics.forgetUser()]);
    await Promise.allSettled([...written, Promise.race([pause(longestGoodbye), toldOthers])]);
    location.href = welcomePage;
  }

  /** Only some pages bring the saved ones into the store. */
  private chosenCities() {
    const names = ['city', 'lastMainCitySelected'] as const;
    return Promise.all(
      names.map(async (name) => {
        const city =
          this.store.getObject(name) ?? (await firstValueFrom(this.store.getDataFromLocalDb(name, 'object')));
        return { name, city: city ?? null };
      }),
    );
  }

  private async leave(notice?: { message: string; header?: string; duration: number }): Promise<void> {
    if (notice) {
      void this.feedback.showToast(notice.message, notice);
      await pause(notice.duration / 1000);
    } else {
      void this.feedback.showLoading();
    }
    await Promise.race([pause(longestGoodbye), this.releasePhone()]);
    this.store.setKey('authenticated', false);
    await this.forgetUser({ endSession: true });
  }

  /** Else the phone's next user would read the messages of this one. */
  private async releasePhone(): Promise<void> {
    const token = this.store.getKey('pushToken');
    const id = this.store.getObject('currentUser')?.id ?? readIdentity()?.attributes.sub;
    if (!token || !id) return;
    // Other phones have come and gone since the record was read.
    const user = await this.ask(getUserPushTokensQuery, { id }, 'user');
    if (isFailure(user) || !user?.pushTokens?.some((entry) => entry.token === token)) return;
    const pushTokens = user.pushTokens.filter((entry) => entry.token !== token);
    const input = { id, pushTokens, updatedAt: Date.now() };
    await this.ask(updateUserMutation, { input }, 'user');
  }
}
