import { Injectable, inject } from '@angular/core';
import { signInClient } from 'app/api/sign-in';
import { isNative } from 'app/core/device/platform';
import { injectTranslate } from 'app/core/language/translate';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { FeedbackService, type ToastOptions } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { environment } from 'environments/environment';
import { failureTexts } from './failure-texts';
import { type Provider, beginAtHostedPage, finishAtHostedPage } from './hosted-page';
import { spellingsOf } from './spellings';

/** The ways to sign in. Failures are told here, but for those that the caller deals with. */
@Injectable({ providedIn: 'root' })
export class SignInService {
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);
  private readonly logger = inject(LoggerService);
  private readonly network = inject(NetworkService);
  private readonly translate = injectTranslate();
  /** Who is asked for a code. */
  private phone = '';
  private isLeaving = false;

  /**
   * Creates an account named by an e-mail address or a phone number. An account that exists already is answered
   * with "UsernameExistsException", any other failure with null.
   */
  async signUp(
    username: string,
    password: string,
    attribute: 'email' | 'phone_number' = 'email',
  ): Promise<'CREATED' | 'UsernameExistsException' | null> {
    try {
      const { signUp } = await signInClient();
      await signUp({ username, password, options: { userAttributes: { [attribute]: username } } });
      return 'CREATED';
    } catch (error) {
      const { name } = error as Error;
      if (name === 'UsernameExistsException') return name;
      this.logger.error(error, 'signUp - Sign In Service');
      // A phone number goes on to its code, which tells whether it works.
      if (attribute === 'email') this.tell(name);
      return null;
    }
  }

  /**
   * Signs in with a password or, without one, has a code sent to the phone. Answers with the name of the failure,
   * if there is one.
   */
  async login(username: string, password?: string, silent = false): Promise<string | undefined> {
    const failure = await this.trySignIn(username, password).catch((error: Error) => {
      this.logger.error(error, 'login - Sign In Service');
      return error.name;
    });
    if (failure && !silent) this.tell(failure, { username });
    return failure;
  }

  /** Answers the code that `login` has had sent. */
  async sendLoginConfirmCode(code: string): Promise<boolean> {
    const look = { header: 'Invalid Code', duration: 3000 };
    try {
      const isSignedIn = await this.tryCode(code);
      if (!isSignedIn) this.show('Please use your most recently received code.', look);
      return isSignedIn;
    } catch (error) {
      this.logger.error(error, 'sendLoginConfirmCode - Sign In Service');
      this.show(this.mapErrorMessage((error as Error).name), look);
      return false;
    }
  }

  /** Sends the code that confirms a new account once more, and says so. */
  async resendSignUpCode(username: string): Promise<boolean> {
    const isSent = await this.resendSignUp(username);
    if (isSent) {
      this.show('Check your email for your verification code', { duration: 2000 });
    }
    return isSent;
  }

  async resendSignUp(username: string): Promise<boolean> {
    try {
      const { resendSignUpCode } = await signInClient();
      await resendSignUpCode({ username });
      return true;
    } catch (error) {
      this.logger.error(error, 'resendSignUp - Sign In Service');
      return false;
    }
  }

  async confirmSignUp(code: string, username: string): Promise<boolean> {
    try {
      const { confirmSignUp } = await signInClient();
      await confirmSignUp({ username, confirmationCode: code });
      return true;
    } catch (error) {
      // It was confirmed already, by a call whose answer got lost.
      if ((error as Error).name === 'NotAuthorizedException') return true;
      this.logger.error(error, 'confirmSignUp - Sign In Service');
      this.tell((error as Error).name, { header: 'Invalid Code', duration: 3000 });
      return false;
    }
  }

  /** Sends a code with which the password can be set anew. Answers with the address in the spelling that has an account. */
  async onForgotPassword(address: string): Promise<string | null> {
    try {
      const username = await this.feedback.whileLoading('Just a moment...', () => this.sendResetCode(address));
      this.show('Check your email for your password reset code', { duration: 3000 });
      return username;
    } catch (error) {
      this.logger.error(error, 'onForgotPassword - Sign In Service');
      this.show((error as Error).message, { duration: 3000 });
      return null;
    }
  }

  async forgotPasswordSubmit(username: string, code: string, password: string): Promise<boolean> {
    try {
      await this.feedback.whileLoading('Just a moment...', async () => {
        const { confirmResetPassword } = await signInClient();
        await confirmResetPassword({ username, confirmationCode: code, newPassword: password });
      });
      const message = 'Your password has been reset. Login with your new password.';
      this.show(message, { header: 'Password Reset!', duration: 3000 });
      return true;
    } catch (error) {
      this.logger.error(error, 'forgotPasswordSubmit - Sign In Service');
      const message = (error as Error).message || 'Unable to reset your password at the moment. An error occured.';
      this.show(message, { header: 'Ooops!', duration: 3000 });
      return false;
    }
  }

  readonly loginWithFacebook = () => this.socialSignIn('Facebook');
  readonly loginWithGoogle = () => this.socialSignIn('Google');
  readonly loginWithApple = () => this.socialSignIn('SignInWithApple');

  /** Leads to the provider's page, over the app on a phone. It comes back to the welcome page. */
  async socialSignIn(provider: Provider): Promise<void> {
    if (this.isLeaving) return;
    this.isLeaving = true;
    try {
      // The page that is left couldn't be loaded again.
      if (!(await this.network.checkOnline())) return;
      const address = await beginAtHostedPage(provider);
      if (isNative) await this.links.openBrowser(address);
      else location.href = address;
    } catch (error) {
      this.logger.error(error, 'socialSignIn - Sign In Service');
      this.tell();
    } finally {
      this.isLeaving = false;
    }
  }

  /** Signs in whoever the provider's page has sent back. */
  async completeSocialSignIn(answer: URLSearchParams): Promise<void> {
    try {
      await finishAtHostedPage(answer);
    } catch (error) {
      this.logger.error(error, 'completeSocialSignIn - Sign In Service');
      this.tell();
    }
  }

  /** The text for a failure. An account that still has to be confirmed gets a new code as well. */
  mapErrorMessage(name?: string, username?: string): string {
    if (name === 'UserNotConfirmedException' && username) void this.resendSignUp(username);
    if (name === 'UserLambdaValidationException') return 'There was an unknown issue, please try again.';
    return this.translate(failureTexts[name ?? ''] ?? 'LOGIN.ERROR.error');
  }

  private async trySignIn(username: string, password?: string): Promise<string | undefined> {
    const { signIn, tokenOrchestrator } = await signInClient();
    // The client refuses to sign anybody in over a session, such as one whose record couldn't be created.
    await tokenOrchestrator.clearTokens();
    const byCode = password === undefined;
    if (byCode) this.phone = username;
    const authFlowType = byCode ? 'CUSTOM_WITHOUT_SRP' : passwordFlow;
    const { nextStep } = await signIn({ username, password, options: { authFlowType } });
    const expected = byCode ? 'CONFIRM_SIGN_IN_WITH_CUSTOM_CHALLENGE' : 'DONE';
    return nextStep.signInStep === expected ? undefined : (unfinished[nextStep.signInStep] ?? nextStep.signInStep);
  }

  /** False when another code is awaited. */
  private async tryCode(code: string): Promise<boolean> {
    const { confirmSignIn } = await signInClient();
    try {
      return (await confirmSignIn({ challengeResponse: code })).isSignedIn;
    } catch (error) {
      // A code that came too late, or was taken while the answer got lost, can't be tried again.
      const isOver = (error as Error).message.startsWith('Invalid session');
      if (!isOver || (await this.trySignIn(this.phone))) throw error;
      return false;
    }
  }

  private async sendResetCode(address: string): Promise<string> {
    const { resetPassword } = await signInClient();
    const [small, capital] = spellingsOf(address);
    try {
      await resetPassword({ username: small });
      return small;
    } catch (error) {
      if ((error as Error).name !== 'UserNotFoundException') throw error;
      await resetPassword({ username: capital });
      return capital;
    }
  }

  private tell(
    name?: string,
    { username, header, duration = 4000 }: { username?: string; header?: string; duration?: number } = {},
  ): void {
    this.show(this.mapErrorMessage(name, username), { header, duration });
  }

  /** Clear of the buttons below a form, which are needed next. */
  private show(message: string, options: ToastOptions): void {
    void this.feedback.showToast(message, { ...options, position: 'top' });
  }
}

const passwordFlow = environment.localBackend ? 'USER_PASSWORD_AUTH' : 'USER_SRP_AUTH';

/** Steps that the user has to take first: the service tells them as failures elsewhere. */
const unfinished: Record<string, string | undefined> = {
  CONFIRM_SIGN_UP: 'UserNotConfirmedException',
  RESET_PASSWORD: 'PasswordResetRequiredException',
};
