import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { preferences } from 'app/core/device/preferences';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { unanswered } from '../sign-in/failure-texts';
import { SignInService } from '../sign-in/sign-in.service';
import { spellingsOf } from '../sign-in/spellings';
import { type Account, loginForm, passwordResetForm, signUpForm } from './email-forms';
import type { SheetEvent } from './next-view';

const savedLogin = 'zelk-login-info';

/**
 * The steps of signing up or in by e-mail. Each method resolves to an outcome, such as "SIGNED_IN", that changes or
 * closes the sign-in sheet. Undefined means that the sheet stays as it is.
 */
@Injectable()
export class EmailSignIn {
  private readonly signIn = inject(SignInService);
  private readonly feedback = inject(FeedbackService);
  private readonly destroyRef = inject(DestroyRef);

  /** The input that the sign-up and login forms share. */
  private readonly typed = signal<Account>({ email: '', password: '' });
  readonly signUpForm = signUpForm(this.typed);
  readonly loginForm = loginForm(this.typed);
  readonly passwordResetForm = passwordResetForm();

  /**
   * The account to which the last code was sent. The e-mail address is spelled as in the account. The password is
   * empty if the user has forgotten it.
   */
  readonly account = signal<Account>({ email: '', password: '' });

  constructor() {
    void this.fillInAddress();
  }

  async signUp(): Promise<SheetEvent | undefined> {
    if (!this.signUpForm().valid()) return undefined;
    const { email, password } = this.typed();
    const account = { email: email.toLowerCase(), password };
    const created = await this.signIn.signUp(account.email, password);
    if (created === 'UsernameExistsException') return this.login();
    if (!created) return undefined;
    this.account.set(account);
    return 'UNCONFIRMED';
  }

  async login(): Promise<SheetEvent | undefined> {
    if (!this.loginForm().valid()) return undefined;
    const { email: typed, password } = this.typed();
    let failure: string | undefined;
    for (const email of spellingsOf(typed)) {
      this.account.set({ email, password });
      failure = await this.signIn.login(email, password, true);
      if (failure !== 'UserNotFoundException') break;
    }
    switch (failure) {
      case undefined:
        void preferences.setJson(savedLogin, { email: typed });
        return 'SIGNED_IN';
      case 'UserNotConfirmedException':
        void this.signIn.resendSignUp(this.account().email);
        return 'UNCONFIRMED';
      case 'NotAuthorizedException':
        this.showMessage(translate('LOGIN.ERROR.wrongPassword'), 3000);
        return undefined;
      case unanswered:
        this.showMessage(this.signIn.mapErrorMessage(failure), 5000);
        return undefined;
      default:
        this.showMessage(this.signIn.mapErrorMessage(failure), 4000);
        return 'FAILED';
    }
  }

  /**
   * Confirms the e-mail address. Then signs the user in or, if the user has forgotten the password, sends a code to
   * reset it.
   */
  async confirm(code: string): Promise<SheetEvent | undefined> {
    const { email, password } = this.account();
    if (!(await this.signIn.confirmSignUp(code, email))) return undefined;
    if (!password) return this.sendResetCode(email);
    // If the sign-in fails, the user sees a toast, and the sheet closes nevertheless.
    await this.signIn.login(email, password);
    return 'SIGNED_IN';
  }

  async resendCode(): Promise<undefined> {
    await this.signIn.resendSignUpCode(this.account().email);
  }

  async forgotPassword(): Promise<SheetEvent | undefined> {
    const { email } = this.typed();
    if (email) return this.sendResetCode(email);
    this.showMessage(translate('LOGIN.emailFirst'), 3000);
    return undefined;
  }

  async resetPassword(): Promise<SheetEvent | undefined> {
    if (!this.passwordResetForm().valid()) return undefined;
    const { email, code, password, passwordConfirm } = this.passwordResetForm().value();
    if (password !== passwordConfirm) {
      this.showMessage(translate('LOGIN.ERROR.passwordsDiffer'), 3000, translate('LOGIN.ERROR.passwordsDifferTitle'));
      return undefined;
    }
    return (await this.signIn.forgotPasswordSubmit(email, code, password)) ? 'PASSWORD_SET' : undefined;
  }

  private async sendResetCode(address: string): Promise<SheetEvent | undefined> {
    const sent = await this.signIn.onForgotPassword(address);
    if (!sent) return undefined;
    const email = sent.username;
    this.account.set({ email, password: '' });
    if (sent.confirmsAddress) return 'UNCONFIRMED';
    this.passwordResetForm().reset({ email, password: '', passwordConfirm: '', code: '' });
    return 'RESET_CODE_SENT';
  }

  /**
   * Fills in the e-mail address of the last sign-in. If the last sign-in was by phone, no address is saved, and the
   * field stays empty.
   */
  private async fillInAddress(): Promise<void> {
    const saved = await preferences.getJson<{ email?: string }>(savedLogin);
    if (saved?.email && !this.typed().email) this.loginForm.email().value.set(saved.email);
  }

  /**
   * Shows a toast, unless the user has closed the sheet. The toast is at the top, where it doesn't cover the buttons
   * below the form.
   */
  private showMessage(message: string, duration: number, header?: string): void {
    if (!this.destroyRef.destroyed) void this.feedback.showToast(message, { duration, header, position: 'top' });
  }
}
