import { DestroyRef, Injectable, inject } from '@angular/core';
import { preferences } from 'app/core/device/preferences';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SignInService } from '../sign-in/sign-in.service';
import { spellingsOf } from '../sign-in/spellings';
import { loginForm, passwordResetForm, signUpForm } from './email-forms';
import type { SheetEvent } from './next-view';

const savedLogin = 'zelk-login-info';

/** The steps of an e-mail sign-in. Each answers with what has happened; with nothing when the sheet stays as it is. */
@Injectable()
export class EmailSignIn {
  private readonly signIn = inject(SignInService);
  private readonly feedback = inject(FeedbackService);
  private readonly destroyRef = inject(DestroyRef);

  readonly signUpForm = signUpForm();
  readonly loginForm = loginForm();
  readonly passwordResetForm = passwordResetForm();

  /** Whom the next code is for: the address in the spelling that has an account. */
  private account = { email: '', password: '' };

  constructor() {
    void this.fillInAddress();
  }

  async signUp(): Promise<SheetEvent | undefined> {
    if (!this.signUpForm().valid()) return undefined;
    const { email, password } = this.signUpForm().value();
    const account = { email: email.toLowerCase(), password };
    const created = await this.signIn.signUp(account.email, password);
    if (created === 'UsernameExistsException') {
      this.loginForm().value.set(account);
      return this.login();
    }
    if (!created) return undefined;
    this.account = account;
    return 'CREATED';
  }

  async login(): Promise<SheetEvent | undefined> {
    if (!this.loginForm().valid()) return undefined;
    const { email: typed, password } = this.loginForm().value();
    let failure: string | undefined;
    for (const email of spellingsOf(typed)) {
      this.account = { email, password };
      failure = await this.signIn.login(email, password, true);
      if (failure !== 'UserNotFoundException') break;
    }
    switch (failure) {
      case undefined:
        void preferences.setJson(savedLogin, { email: typed });
        return 'SIGNED_IN';
      case 'UserNotConfirmedException':
        void this.signIn.resendSignUp(this.account.email).then((sent) => this.tellUnsent(sent));
        return 'UNCONFIRMED';
      case 'NotAuthorizedException':
        this.tell('Incorrect email or password', 3000);
        return undefined;
      default:
        this.tell(this.signIn.mapErrorMessage(failure), 4000);
        return 'FAILED';
    }
  }

  /** A login that fails after the code was accepted is told, and the sheet closes all the same. */
  async confirm(code: string): Promise<SheetEvent | undefined> {
    const { email, password } = this.account;
    if (!(await this.signIn.confirmSignUp(code, email))) return undefined;
    await this.signIn.login(email, password);
    return 'SIGNED_IN';
  }

  async resendCode(): Promise<undefined> {
    this.tellUnsent(await this.signIn.resendSignUpCode(this.account.email));
  }

  async forgotPassword(): Promise<SheetEvent | undefined> {
    const typed = this.loginForm.email().value();
    if (!typed) {
      this.tell('Enter your email first!', 3000);
      return undefined;
    }
    const email = await this.signIn.onForgotPassword(typed);
    if (!email) return undefined;
    this.passwordResetForm().reset({ email, password: '', passwordConfirm: '', code: '' });
    return 'RESET_CODE_SENT';
  }

  async resetPassword(): Promise<SheetEvent | undefined> {
    if (!this.passwordResetForm().valid()) return undefined;
    const { email, code, password, passwordConfirm } = this.passwordResetForm().value();
    if (password !== passwordConfirm) {
      this.tell('Your passwords do not match!', 3000, 'Passwords Do Not Match!');
      return undefined;
    }
    return (await this.signIn.forgotPasswordSubmit(email, code, password)) ? 'PASSWORD_SET' : undefined;
  }

  /** The address of the last login. A phone number may be saved in its place. */
  private async fillInAddress(): Promise<void> {
    const saved = await preferences.getJson<{ email?: string }>(savedLogin);
    if (saved?.email) this.loginForm.email().value.set(saved.email);
  }

  private tellUnsent(sent: boolean): void {
    if (!sent) this.tell(this.signIn.mapErrorMessage(), 4000);
  }

  /** Messages stand at the top, clear of the buttons below a form. Whoever has closed the sheet gets none. */
  private tell(message: string, duration: number, header?: string): void {
    if (!this.destroyRef.destroyed) void this.feedback.showToast(message, { duration, header, position: 'top' });
  }
}
