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

/** What the first steps have in common: they learn who the new user is, and end in a record. */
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

  /** Reads what is known of the user, once. */
  readProfile(): void {
    this.profileRead = this.saveProfile(async (identity) =>
      this.store.getObject('socialData') ? null : newProfile(identity, this.store.getObject('currentUser')),
    );
  }

  /** Reads anew what the provider tells of the user. */
  readProviderProfile(): void {
    this.profileRead = this.saveProfile(providerProfile);
  }

  saveAnswers(answer: SignUpAnswers): void {
    this.store.setObject('sign-up-data', { ...this.store.getObject('sign-up-data'), ...answer });
  }

  /** Makes the record and opens the app. Whoever goes back and finishes again meanwhile gets no second record. */
  finish(answers: SignUpAnswers): Promise<void> {
    return (this.finishing ??= this.makeRecord(answers).finally(() => (this.finishing = undefined)));
  }

  async openApp(): Promise<void> {
    await this.navigation.navigateRoot('tabs/tabs/discover', { animated: true, animationDirection: 'forward' });
  }

  /** After a failure, the user has been told and may try again. */
  private async makeRecord(answers: SignUpAnswers): Promise<void> {
    // A slow provider would leave the record without a name.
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

  /** Who has just signed in. The sign-in may have left a loading overlay, which goes now. */
  private async identity(): Promise<Identity | null> {
    await firstValueFrom(this.auth.authed);
    void this.feedback.hideLoading();
    return this.auth.currentAuthenticatedUser();
  }
}
