import { Component, DestroyRef, ElementRef, inject, input, linkedSignal, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { hasSession } from 'app/api/session';
import { isNotNull } from 'app/core/is-not-null';
import { keptLink, pathOnView } from 'app/core/kept-link';
import { StoreService } from 'app/core/store/store.service';
import { injectClose } from 'app/shared/close-modal';
import { hearSteps } from 'app/shared/hear-steps';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import type { TopicData } from 'app/shared/sign-in-first.service';
import { filter, firstValueFrom, merge, take, tap, timer } from 'rxjs';
import { SessionService } from '../session.service';
import { SignInService } from '../sign-in/sign-in.service';
import { ConfirmCode } from './confirm-code.component';
import { EmailLogin } from './email-login.component';
import { EmailSignIn } from './email-sign-in';
import { EmailSignUp } from './email-sign-up.component';
import { EntryButtons, type SocialProvider } from './entry-buttons.component';
import { NewPassword } from './new-password.component';
import { type SheetEvent, type Shown, nextView } from './next-view';
import { PhoneEntry } from './phone-entry.component';

/** For how many milliseconds the sheet waits for the user's record after a sign-in. */
const longestWaitForRecord = 5000;

/**
 * The sheet in which a guest signs up or in. The result is true after a sign-in, and false if a failure closed the
 * sheet.
 */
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
  private readonly store = inject(StoreService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly close = injectClose();
  private readonly isRecordUnread$ = toObservable(inject(SessionService).isRecordUnread);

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
    const isSignedIn$ = this.store.key$('authenticated').pipe(filter(Boolean), take(1), takeUntilDestroyed());
    // Close the sheet once the user is signed in. Nothing else closes it after a sign-in by phone, or after an e-mail
    // sign-in whose response arrives after the timeout.
    isSignedIn$.subscribe(() => {
      // The phone sign-in (view 6) shows its own spinner, so it needs no overlay.
      void this.run(async () => 'SIGNED_IN', this.shown().view !== 6);
    });
  }

  /** Keeps the focused field visible: when the keyboard opens, the sheet gets smaller and could hide the field. */
  protected keepFieldInView(): void {
    document.activeElement?.scrollIntoView({ block: 'center' });
  }

  protected async go(event: SheetEvent): Promise<void> {
    const next = nextView(this.shown(), event);
    if ('view' in next) {
      this.shown.set(next);
      this.stage().nativeElement.scrollTop = 0;
      // Save the page to return to: the phone may close the app while the user looks up a code in another app.
      if (next.view) void keptLink.saveWayBack({ wayBack: this.wayBack(), page: pathOnView() });
    } else {
      if (next.answer && hasSession()) await this.recordRead();
      await this.close(next.answer);
    }
  }

  /**
   * Keeps the sheet open until the user's record has loaded, which tells whether the onboarding follows. Otherwise, the
   * user could send the form behind the sheet too early. A form can't be closed while it is being sent, so it would
   * cover the onboarding.
   */
  private async recordRead(): Promise<void> {
    const modal = this.host.closest('ion-modal')!;
    const isKnown$ = this.store.key$('first-steps').pipe(filter(isNotNull));
    const isOver$ = merge(isKnown$, this.isRecordUnread$.pipe(filter(Boolean)), timer(longestWaitForRecord));
    modal.canDismiss = false;
    // Allow closing the sheet as soon as the wait is over: before the onboarding opens, the app closes all modals.
    await firstValueFrom(isOver$.pipe(tap(() => (modal.canDismiss = true))));
  }

  /** Opens the sign-in provider's page. The provider then sends the user back to the welcome page. */
  protected onContinue(provider: SocialProvider): void {
    if (this.loading()) return;
    this.loading.set(true);
    if (provider === 'GOOGLE') void this.signIn.loginWithGoogle(this.wayBack());
    if (provider === 'FACEBOOK') void this.signIn.loginWithFacebook(this.wayBack());
    if (provider === 'APPLE') void this.signIn.loginWithApple(this.wayBack());
    void this.close();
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

  /**
   * Runs a step of the sign-in, unless another step is still running. If `isCovered`, covers the sheet with a spinner
   * meanwhile. Other steps show a spinner of their own.
   */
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
