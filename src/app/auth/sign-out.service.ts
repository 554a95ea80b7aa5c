import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { updateUserMutation } from 'app/api/documents/users';
import { pause } from 'app/api/look-again';
import { localNotifications } from 'app/core/device/local-notifications';
import { pageStorage } from 'app/core/device/page-storage';
import { preferences } from 'app/core/device/preferences';
import { welcomePage } from 'app/core/device/welcome-page';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
// Declares the cities in the store.
import type {} from 'app/location/city.model';

const longestGoodbye = 2;

/** Lets go of a user. What the phone keeps of anybody is forgotten here. */
@Injectable({ providedIn: 'root' })
export class SignOutService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private leaving?: Promise<void>;

  /** Signs the user out and starts the app anew at the welcome page, after a notice if there is one to read. */
  logout(notice?: { message: string; header?: string; duration: number }): Promise<void> {
    return (this.leaving ??= this.leave(notice));
  }

  /** Leaves nothing of the last user but the chosen city, and starts the app anew at the welcome page. */
  async forgetUser(): Promise<void> {
    this.store.resetAllStores();
    const seen = new Date().toISOString();
    const written = [
      preferences.clear(),
      preferences.setJson('places-guide-modal', true),
      preferences.setJson('events-guide-modal', true),
      preferences.set('main-guide-shown', seen),
      preferences.set('plan-your-day-guide', seen),
    ];
    for (const city of ['city', 'lastMainCitySelected'] as const) {
      this.store.setObject(city, this.store.getObject(city), true);
    }
    preferences.close();
    await Promise.allSettled(written);
    location.href = welcomePage;
  }

  private async leave(notice?: { message: string; header?: string; duration: number }): Promise<void> {
    if (notice) {
      void this.feedback.showToast(notice.message, notice);
      await pause(notice.duration / 1000);
    } else {
      void this.feedback.showLoading();
    }
    await Promise.race([
      pause(longestGoodbye),
      Promise.allSettled([localNotifications.cancelAll(), this.releasePhone()]),
    ]);
    this.store.setKey('authenticated', false);
    for (const key of pageStorage.keys()) pageStorage.removeItem(key);
    await this.forgetUser();
  }

  /** Else the phone's next user would read the messages of this one. */
  private async releasePhone(): Promise<void> {
    const { id, pushTokens } = this.store.getObject('currentUser') ?? {};
    const others = pushTokens?.filter(({ token }) => token !== this.store.getKey('pushToken'));
    if (others?.length === pushTokens?.length) return;
    const input = { id, pushTokens: others, updatedAt: Date.now() };
    await this.ask(updateUserMutation, { input }, 'updateUser', 'user');
  }
}
