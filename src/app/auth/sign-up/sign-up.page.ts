import { Component, DestroyRef, type ElementRef, inject, input, linkedSignal, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { hearSteps } from 'app/shared/hear-steps';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import type { TopicData } from 'app/shared/sign-in-first.service';
import { filter, take } from 'rxjs';
import { SignInService } from '../sign-in/sign-in.service';
import { ConfirmCode } from './confirm-code.component';
import { EmailLogin } from './email-login.component';
import { EmailSignIn } from './email-sign-in';
import { EmailSignUp } from './email-sign-up.component';
import { EntryButtons, type SocialProvider } from './entry-buttons.component';
import { NewPassword } from './new-password.component';
import { type SheetEvent, type Shown, nextView } from './next-view';
import { PhoneEntry } from './phone-entry.component';

/** The sheet in which a guest signs up or in. Answers true when the user is signed in, false when that failed for good. */
@Component({
  selector: 'app-signup',
  imports: [SharedModule, ConfirmCode, EmailLogin, EmailSignUp, EntryButtons, ModalHeader, NewPassword, PhoneEntry],
  providers: [EmailSignIn],
  templateUrl: './sign-up.page.html',
  styleUrl: './sign-up.page.scss',
  host: { '(window:resize)': 'keepFieldInView()' },
})
export class SignUpPage {
  declare readonly answer: boolean;

  private readonly signIn = inject(SignInService);
  private readonly email = inject(EmailSignIn);
  private readonly feedback = inject(FeedbackService);
  private readonly destroyRef = inject(DestroyRef);

  readonly view = input(0);
  readonly topicData = input<TopicData>();
  readonly wayBack = input<string>();

  protected readonly shown = linkedSignal<Shown>(() => ({
    view: this.view(),
    buttonsView: this.view() === 2 ? 'LOGIN' : 'MAIN',
  }));
  private readonly stage = viewChild.required<ElementRef<HTMLElement>>('stage');
  protected readonly loading = signal(false);
  private working = false;

  constructor() {
    hearSteps(this.shown);
    const isSignedIn$ = inject(StoreService).key$('authenticated').pipe(filter(Boolean), take(1), takeUntilDestroyed());
    // So ends a sign-in by phone, and one by e-mail whose answer came after it had been given up.
    isSignedIn$.subscribe(() => {
      if (!this.working) void this.go('SIGNED_IN');
    });
  }

  /** A keyboard that opens makes the sheet smaller, and could hide the field. */
  protected keepFieldInView(): void {
    document.activeElement?.scrollIntoView({ block: 'center' });
  }

  protected async go(event: SheetEvent): Promise<void> {
    const next = nextView(this.shown(), event);
    if ('view' in next) {
      this.shown.set(next);
      this.stage().nativeElement.scrollTop = 0;
    } else {
      await this.feedback.closeModal(next.answer);
    }
  }

  /** The provider's page takes over, and comes back to the welcome page. */
  protected onContinue(provider: SocialProvider): void {
    if (this.loading()) return;
    this.loading.set(true);
    if (provider === 'GOOGLE') void this.signIn.loginWithGoogle(this.wayBack());
    if (provider === 'FACEBOOK') void this.signIn.loginWithFacebook(this.wayBack());
    if (provider === 'APPLE') void this.signIn.loginWithApple(this.wayBack());
    void this.feedback.closeModal();
  }

  protected onSubmit(): void {
    void this.run(() => this.email.signUp());
  }

  protected onLoginSubmit(): void {
    void this.run(() => this.email.login());
  }

  protected submitCode(code: string): void {
    void this.run(() => this.email.confirm(code));
  }

  protected resendCode(): void {
    void this.run(() => this.email.resendCode());
  }

  protected forgotPassword(): void {
    void this.run(() => this.email.forgotPassword(), false);
  }

  protected submitPasswordReset(): void {
    void this.run(() => this.email.resetPassword(), false);
  }

  /** Runs one step at a time, and covers the sheet meanwhile. Some steps cover the whole app themselves. */
  private async run(step: () => Promise<SheetEvent | undefined>, isCovered = true): Promise<void> {
    if (this.working) return;
    this.working = true;
    this.loading.set(isCovered);
    try {
      const event = await step();
      if (event && !this.destroyRef.destroyed) await this.go(event);
    } finally {
      this.working = false;
      this.loading.set(false);
    }
  }
}
