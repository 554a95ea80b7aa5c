import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { pause } from 'app/api/look-again';
import type { Identity } from 'app/api/session';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../auth.service';
import { NewUserService } from '../new-user.service';
import type { SignUpAnswers } from '../sign-up-data';
import { newProfile, providerProfile } from './social-profile';

/** What the first steps have in common: they learn who the new user is, and end in a record. */
@Injectable({ providedIn: 'root' })
export class OnboardingService {
  private readonly auth = inject(AuthService);
  private readonly newUsers = inject(NewUserService);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  private readonly logger = inject(LoggerService);
  private finishing?: Promise<void>;

  /** Reads what is known of the user, once. */
  async readProfile(): Promise<void> {
    const identity = await this.identity();
    if (!identity || this.store.getObject('socialData')) return;
    try {
      const profile = await newProfile(identity, this.store.getObject('currentUser'));
      this.store.setObject('socialData', profile);
    } catch (error) {
      this.logger.error(error, 'readProfile - Onboarding Service');
    }
  }

  /** Reads anew what the provider tells of the user. */
  async readProviderProfile(): Promise<void> {
    const identity = await this.identity();
    try {
      const profile = identity && (await providerProfile(identity));
      if (profile) this.store.setObject('socialData', profile);
    } catch (error) {
      this.logger.error(error, 'readProviderProfile - Onboarding Service');
    }
  }

  keepAnswer(answer: SignUpAnswers): void {
    this.store.setObject('sign-up-data', { ...this.store.getObject('sign-up-data'), ...answer });
  }

  /** Makes the record and opens the app, once for whoever goes back and ends again. */
  finish(answers: SignUpAnswers): Promise<void> {
    return (this.finishing ??= this.makeRecord(answers).finally(() => (this.finishing = undefined)));
  }

  async openApp(): Promise<void> {
    await this.navigation.navigateRoot('tabs/tabs/discover', { animated: true, animationDirection: 'forward' });
  }

  /** A failure is told, and leads away from here. */
  private async makeRecord(answers: SignUpAnswers): Promise<void> {
    await pause(1.5);
    const identity = this.auth.currentAuthenticatedUser();
    if (!identity) {
      await this.navigation.navigateRoot('welcome');
      return;
    }
    const profile = this.store.getObject('socialData');
    if (await this.newUsers.createNewUser({ identity, profile, answers })) await this.openApp();
  }

  /** Of whoever has just signed in, perhaps below a loading overlay. */
  private async identity(): Promise<Identity | null> {
    await firstValueFrom(this.auth.authed);
    void this.feedback.hideLoading();
    return this.auth.currentAuthenticatedUser();
  }
}
