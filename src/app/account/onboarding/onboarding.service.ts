import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { waitFor } from 'app/api/retries';
import type { Identity } from 'app/api/session';
import { AuthService } from 'app/auth/auth.service';
import { providerProfile } from 'app/auth/provider-profiles';
import type { SignUpAnswers, SocialProfile } from 'app/auth/sign-up-data';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { firstValueFrom } from 'rxjs';
import { NewUserService } from './new-user.service';
import { newProfile } from './social-profile';

const longestWaitForProfile = 5000;

/** Shared by all steps of the onboarding: loads the new user's profile, and creates the user's record at the end. */
@Injectable({ providedIn: 'root' })
export class OnboardingService {
  private readonly auth = inject(AuthService);
  private readonly newUsers = inject(NewUserService);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  private readonly logger = inject(LoggerService);
  private profileRead?: Promise<void>;
  private finishing?: Promise<void>;

  /** Loads the new user's profile, unless it is already loaded. */
  readProfile(): void {
    this.profileRead = this.saveProfile(async (identity) =>
      this.store.getObject('socialData') ? null : newProfile(identity, this.store.getObject('currentUser')),
    );
  }

  /** Loads the user's profile from the sign-in provider again. */
  readProviderProfile(): void {
    this.profileRead = this.saveProfile(providerProfile);
  }

  saveAnswers(answer: SignUpAnswers): void {
    this.store.setObject('sign-up-data', { ...this.store.getObject('sign-up-data'), ...answer });
  }

  /**
   * Creates the user's record and opens the app's tabs. A second call while the first is running creates no second
   * record.
   */
  finish(answers: SignUpAnswers): Promise<void> {
    return (this.finishing ??= this.makeRecord(answers).finally(() => (this.finishing = undefined)));
  }

  async openApp(): Promise<void> {
    await this.navigation.navigateRoot('tabs/tabs/discover', { animated: true, animationDirection: 'forward' });
  }

  /** Creates the user's record and opens the app's tabs. After a failure, the user sees a toast and can try again. */
  private async makeRecord(answers: SignUpAnswers): Promise<void> {
    // Wait for the sign-in provider's profile, which may load slowly: without it, the record would have no name.
    await Promise.all([waitFor(1500), Promise.race([this.profileRead, waitFor(longestWaitForProfile)])]);
    const identity = this.auth.currentAuthenticatedUser();
    if (!identity) {
      await this.navigation.navigateRoot('welcome');
      return;
    }
    const profile = this.store.getObject('socialData');
    const user = await this.newUsers.createNewUser({ identity, profile, answers });
    if (user) await this.openApp();
  }

  private async saveProfile(read: (identity: Identity) => Promise<SocialProfile | null>): Promise<void> {
    const identity = await this.identity();
    try {
      const profile = identity && (await read(identity));
      if (profile) this.store.setObject('socialData', profile);
    } catch (error) {
      this.logger.error(error, 'saveProfile - Onboarding Service');
    }
  }

  /** Waits for the signed-in user, and hides the loading overlay that the sign-in may have left. */
  private async identity(): Promise<Identity | null> {
    await firstValueFrom(this.auth.authed);
    void this.feedback.hideLoading();
    return this.auth.currentAuthenticatedUser();
  }
}
