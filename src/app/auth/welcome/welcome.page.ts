import { Component, computed, effect, inject, input, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { pageStorage } from 'app/core/device/page-storage';
import { isIos } from 'app/core/device/platform';
import { afterFirstContent, firstContentShown } from 'app/core/first-content';
import { keptLink } from 'app/core/kept-link';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { helpPage } from 'app/core/utils/help-site';
import { LinksService } from 'app/core/utils/links.service';
import { PhoneService } from 'app/core/utils/phone.service';
import { UpdatePromptService } from 'app/core/utils/update-prompt.service';
import { Carousel, CarouselSlide } from 'app/shared/carousel/carousel.component';
import { fadeSlideEffect } from 'app/shared/carousel/fade-slide-effect';
import { SharedModule } from 'app/shared/shared.module';
import { AuthService } from '../auth.service';
import { SessionService } from '../session.service';
import { SignInService } from '../sign-in/sign-in.service';
import { ZelkSmsLoginComponent } from '../sms-login/sms-login.component';

/** The start page for guests, with the ways to sign in. Signed-in users are sent on to the app. */
@Component({
  selector: 'app-welcome',
  imports: [SharedModule, Carousel, CarouselSlide, ZelkSmsLoginComponent],
  templateUrl: './welcome.page.html',
  styleUrl: './welcome.page.scss',
})
export class WelcomePage {
  protected readonly auth = inject(AuthService);
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);
  private readonly navigation = inject(NavController);
  private readonly phone = inject(PhoneService);
  protected readonly session = inject(SessionService);
  private readonly signIn = inject(SignInService);
  private readonly store = inject(StoreService);

  /** The id of the user whose invitation link opened the page. If a new user signs up, the inviter is credited. */
  readonly invitedBy = input<string>();

  /** Set if the user's session has expired. */
  readonly signedOut = input<string>();

  private readonly authenticated = slot(this.store.key$('authenticated'));
  private readonly user = slot(this.store.object$('currentUser'));
  protected readonly loading = computed(() => this.authenticated() !== false);
  /** Whether the user may enter the app. Users who haven't agreed to the terms are sent to the onboarding instead. */
  private readonly mayEnter = computed(() => !!this.authenticated() && !!this.user()?.termsSigned);

  protected readonly isIOS = isIos;
  protected readonly showSocialLogins = signal(false);
  protected readonly isShowingConfirmCode = signal(false);

  protected readonly bgImages = [0, 1, 2, 3, 4, 5, 6];
  protected readonly background = { ...fadeSlideEffect, speed: 2500, autoplay: { delay: 6000 }, allowTouchMove: false };
  /** Whether to load all pictures. At first, only the first one loads, so that it appears sooner. */
  protected readonly othersLoad = signal(false);
  protected readonly firstContentShown = firstContentShown;

  private isLeaving = false;

  constructor() {
    void afterFirstContent().then(() => this.othersLoad.set(true));
    const updatePrompt = inject(UpdatePromptService);
    setTimeout(() => void updatePrompt.checkAppCurrentVersion(), 1500);

    effect(() => {
      const inviter = this.invitedBy();
      if (inviter) pageStorage.setItem('invitedBy', inviter);
    });
    effect(() => {
      if (!this.mayEnter()) return;
      void this.navigation.navigateRoot('tabs', { animated: true, animationDirection: 'forward' });
    });
  }

  /** Set the status bar only now, because the previous page resets it when it closes. */
  ionViewDidEnter(): void {
    this.phone.setStatusBarStyle('to the bottom');
  }

  ionViewWillLeave(): void {
    this.phone.setStatusBarStyle();
  }

  /**
   * Opens the app for a guest. Ignores the second tap of a double tap, which could interrupt the navigation to a
   * saved link.
   */
  protected async lookAround(tap: Event): Promise<void> {
    tap.preventDefault();
    if (this.isLeaving) return;
    this.isLeaving = true;
    void keptLink.forgetPage();
    this.store.setKey('looks-around', true);
    // Keep this page in the browser's history: guests can go back to it.
    this.isLeaving = await this.navigation.navigateRoot('tabs', { replaceUrl: false }).catch(() => false);
  }

  protected toggleSocialLogins(): void {
    this.showSocialLogins.update((shown) => !shown);
  }

  /** Opens the sign-in provider's page. The provider then sends the user back to the welcome page. */
  protected onContinue(provider: 'GOOGLE' | 'APPLE'): void {
    void (provider === 'GOOGLE' ? this.signIn.loginWithGoogle() : this.signIn.loginWithApple());
  }

  protected async openSignupModal(view: number): Promise<void> {
    await this.feedback.openModal('app-signup', { view });
  }

  protected openPage(path: string): void {
    void this.links.openBrowser(helpPage(path));
  }
}
