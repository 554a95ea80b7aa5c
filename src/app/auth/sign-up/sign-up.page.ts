import { Component, DestroyRef, type ElementRef, inject, input, linkedSignal, signal, viewChild } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import type { TopicData } from 'app/shared/sign-in-first.service';
import { SignInService } from '../sign-in/sign-in.service';
import { ConfirmCode } from './confirm-code.component';
import { EmailLogin } from './email-login.component';
import { EmailSignIn } from './email-sign-in';
import { EmailSignUp } from './email-sign-up.component';
import { EntryButtons, type SocialProvider } from './entry-buttons.component';
import { NewPassword } from './new-password.component';
import { type SheetEvent, type Shown, nextView } from './next-view';

/** The sheet in which a guest signs up or in. Answers true when the user is signed in, false when that failed for good. */
@Component({
  selector: 'app-signup',
  imports: [SharedModule, ConfirmCode, EmailLogin, EmailSignUp, EntryButtons, ModalHeader, NewPassword],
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

  protected readonly shown = linkedSignal<Shown>(() => ({ view: this.view(), buttonsView: 'MAIN', codeEntry: false }));
  private readonly stage = viewChild.required<ElementRef<HTMLElement>>('stage');
  protected readonly code = signal('');
  protected readonly loading = signal(false);
  private working = false;

  /** The keyboard has taken its place from the sheet. */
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
    if (provider === 'GOOGLE') void this.signIn.loginWithGoogle();
    if (provider === 'FACEBOOK') void this.signIn.loginWithFacebook();
    if (provider === 'APPLE') void this.signIn.loginWithApple();
    void this.feedback.closeModal();
  }

  protected onSubmit(): void {
    void this.run(() => this.email.signUp());
  }

  protected onLoginSubmit(): void {
    void this.run(() => this.email.login());
  }

  protected submitCode(): void {
    void this.run(() => this.email.confirm(this.code()));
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

  /** One step at a time, covered until what follows it is there. Some steps cover the whole app themselves. */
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
