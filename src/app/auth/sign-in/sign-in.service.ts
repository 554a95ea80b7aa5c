import { Injectable, inject } from '@angular/core';
import { withTimeout } from 'app/api/reach';
import { hasSession } from 'app/api/session';
import { askSignIn } from 'app/api/sign-in';
import { isNative } from 'app/core/device/platform';
import { language, translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { FeedbackService, type ToastOptions } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { environment } from 'environments/environment';
import { failureName, failureTexts, unanswered } from './failure-texts';
import { type Provider, beginAtHostedPage, finishAtHostedPage } from './hosted-page';
import { whatIsOpen } from './interrupted';
import { isCancelled } from './provider-answer';
import { type SentCode, sendResetCode } from './reset-code';

/** Signs users up and in. Shows a toast for failures, except for those that the caller handles. */
@Injectable({ providedIn: 'root' })
export class SignInService {
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);
  private readonly logger = inject(LoggerService);
  private readonly network = inject(NetworkService);
  /** The phone number to which the last sign-in code was sent. */
  private phone = '';
  private isLeaving = false;

  /**
   * Creates an account with an e-mail address or a phone number as its username. Resolves to "CREATED", to
   * "UsernameExistsException" if there is such an account already, or to null after any other failure.
   */
  async signUp(
    username: string,
    password: string,
    attribute: 'email' | 'phone_number' = 'email',
  ): Promise<'CREATED' | 'UsernameExistsException' | null> {
    try {
      await askSignIn(({ signUp }) =>
        signUp({ username, password, options: { userAttributes: { [attribute]: username } } }),
      );
      return 'CREATED';
    } catch (error) {
      const name = failureName(error);
      if (name === 'UsernameExistsException') return name;
      this.logger.error(error, 'signUp - Sign In Service');
      // For a phone number, show no toast: the app requests a sign-in code next, and shows a toast if that fails, too.
      if (attribute === 'email') this.showFailure(name);
      return null;
    }
  }

  /**
   * Signs in with a password or, without one, has a code sent to the phone. Resolves to the name of the failure, if
   * there is one.
   */
  async login(username: string, password?: string, silent = false): Promise<string | undefined> {
    const failure = await this.trySignIn(username, password).catch((error: unknown) => {
      this.logger.error(error, 'login - Sign In Service');
      return failureName(error);
    });
    if (failure && !silent) this.showFailure(failure, { username });
    return failure;
  }

  /** Signs in with the code that `login` has requested. Resolves to whether that worked. */
  async sendLoginConfirmCode(code: string): Promise<boolean> {
    try {
      const isSignedIn = await this.tryCode(code);
      if (!isSignedIn) this.show(translate('LOGIN.ERROR.newerCode'), invalidCode());
      return isSignedIn;
    } catch (error) {
      this.logger.error(error, 'sendLoginConfirmCode - Sign In Service');
      const name = failureName(error);
      this.showFailure(name === 'NotAuthorizedException' ? 'CodeMismatchException' : name, invalidCode());
      return false;
    }
  }

  /** Sends another code to confirm a new account, and shows a toast. */
  async resendSignUpCode(username: string): Promise<boolean> {
    const isSent = await this.resendSignUp(username);
    if (isSent) this.show(translate('SIGNUP.codeInMail'), { duration: 2000 });
    return isSent;
  }

  async resendSignUp(username: string): Promise<boolean> {
    try {
      await askSignIn(({ resendSignUpCode }) => resendSignUpCode({ username }));
      return true;
    } catch (error) {
      this.logger.error(error, 'resendSignUp - Sign In Service');
      this.showFailure(failureName(error));
      return false;
    }
  }

  async confirmSignUp(code: string, username: string): Promise<boolean> {
    try {
      await askSignIn(({ confirmSignUp }) => confirmSignUp({ username, confirmationCode: code }));
      return true;
    } catch (error) {
      // This error means that the account is confirmed already: an earlier request has worked, but its response was
      // lost. Treat the error as a success.
      if ((error as Error).name === 'NotAuthorizedException') return true;
      this.logger.error(error, 'confirmSignUp - Sign In Service');
      this.showFailure(failureName(error), invalidCode());
      return false;
    }
  }

  /** Sends a code to a user who has forgotten the password. A toast says what the code is for. */
  async onForgotPassword(address: string): Promise<SentCode | null> {
    try {
      const sent = await this.feedback.whileLoading(translate('COMMON.justAMoment'), () => sendResetCode(address));
      const message = sent.confirmsAddress ? 'AUTH.unconfirmedAccount' : 'LOGIN.resetCodeSent';
      this.show(translate(message), { duration: 3000 });
      return sent;
    } catch (error) {
      this.logger.error(error, 'onForgotPassword - Sign In Service');
      this.showRawFailure(error);
      return null;
    }
  }

  async forgotPasswordSubmit(username: string, code: string, password: string): Promise<boolean> {
    const input = { username, confirmationCode: code, newPassword: password };
    try {
      await this.feedback.whileLoading(translate('COMMON.justAMoment'), () =>
        askSignIn(({ confirmResetPassword }) => confirmResetPassword(input)),
      );
      this.show(translate('LOGIN.passwordReset'), { header: translate('LOGIN.passwordResetTitle'), duration: 3000 });
      return true;
    } catch (error) {
      this.logger.error(error, 'forgotPasswordSubmit - Sign In Service');
      this.showRawFailure(error, translate('COMMON.ooops'));
      return false;
    }
  }

  readonly loginWithFacebook = (wayBack?: string) => this.socialSignIn('Facebook', wayBack);
  readonly loginWithGoogle = (wayBack?: string) => this.socialSignIn('Google', wayBack);
  readonly loginWithApple = (wayBack?: string) => this.socialSignIn('SignInWithApple', wayBack);

  /**
   * Opens the sign-in provider's page; on a phone, in a browser on top of the app. After the sign-in, the app opens the
   * path `wayBack` or, without it, the page from which the user started the sign-in.
   */
  async socialSignIn(provider: Provider, wayBack?: string): Promise<void> {
    if (this.isLeaving) return;
    this.isLeaving = true;
    const interrupted = whatIsOpen(wayBack);
    try {
      // Check the connection first: offline, the browser would leave the app and couldn't load it again.
      if (!(await this.network.checkOnline())) return;
      const address = await withTimeout(() => beginAtHostedPage(provider, interrupted));
      if (isNative) await this.links.openBrowser(address);
      else location.href = address;
    } catch (error) {
      this.logger.error(error, 'socialSignIn - Sign In Service');
      this.showFailure(failureName(error));
    } finally {
      this.isLeaving = false;
    }
  }

  /** Signs in the user who comes back from the provider's page. */
  async completeSocialSignIn(answer: URLSearchParams): Promise<void> {
    try {
      await finishAtHostedPage(answer);
    } catch (error) {
      // If the user has cancelled the sign-in, show no error.
      if (isCancelled(answer)) return;
      this.logger.error(error, 'completeSocialSignIn - Sign In Service');
      // A double tap on the provider's page sends the same response twice. The second one fails, but the user is signed
      // in.
      if (!hasSession()) this.showFailure(failureName(error));
    }
  }

  /**
   * Returns the message for a failure. If the failure is an unconfirmed account, also sends a new code to confirm it.
   */
  mapErrorMessage(name?: string, username?: string): string {
    if (name === 'UserNotConfirmedException' && username) void this.resendSignUp(username);
    if (name === 'UserLambdaValidationException') return translate('LOGIN.ERROR.unknown');
    if (name === unanswered && !this.network.isConnected(true)) return translate('MODALS.networkMessageAction');
    return translate(failureTexts[name ?? ''] ?? 'LOGIN.ERROR.error');
  }

  private async trySignIn(username: string, password?: string): Promise<string | undefined> {
    const byCode = password === undefined;
    if (byCode) this.phone = username;
    const authFlowType = byCode ? 'CUSTOM_WITHOUT_SRP' : passwordFlow;
    const { nextStep } = await askSignIn(async ({ signIn, tokenOrchestrator }) => {
      // Delete any old session, since the client refuses to sign in while there is one. A new user has such a session
      // if creating their record failed.
      await tokenOrchestrator.clearTokens();
      return signIn({ username, password, options: { authFlowType } });
    });
    const expected = byCode ? 'CONFIRM_SIGN_IN_WITH_CUSTOM_CHALLENGE' : 'DONE';
    return nextStep.signInStep === expected ? undefined : (unfinished[nextStep.signInStep] ?? nextStep.signInStep);
  }

  /** Signs in with a code. Resolves to false if the user has to enter another code. */
  private async tryCode(code: string): Promise<boolean> {
    try {
      return (await askSignIn(({ confirmSignIn }) => confirmSignIn({ challengeResponse: code }))).isSignedIn;
    } catch (error) {
      // These errors mean that the code can't be used any more. It has expired, the user has entered three wrong codes,
      // or the service accepted the code but the response was lost. Send a new code.
      const isOver = ['NotAuthorizedException', 'SignInException'].includes(failureName(error));
      if (!isOver || (await this.trySignIn(this.phone))) throw error;
      return false;
    }
  }

  private showFailure(
    name?: string,
    { username, header, duration = 4000 }: { username?: string; header?: string; duration?: number } = {},
  ): void {
    const message = this.mapErrorMessage(name, username);
    // If the service didn't respond, the input may be correct: show the connection message, without a header that says
    // "Invalid code".
    this.show(message, name === unanswered ? { duration: 5000, about: 'connection' } : { header, duration });
  }

  /**
   * In English, shows the sign-in service's own message, which explains best what is wrong with a new password. In
   * other languages, shows the app's translated text for the failure, if there is one.
   */
  private showRawFailure(error: unknown, header?: string): void {
    const name = failureName(error);
    if (name === unanswered) return this.showFailure(name);
    const ownWords = language() === 'en' || name === 'NotAuthorizedException' ? undefined : failureTexts[name];
    this.show(ownWords ? translate(ownWords) : (error as Error).message, { header, duration: 3000 });
  }

  /** Shows a toast at the top, where it doesn't cover the buttons below the form. */
  private show(message: string, options: ToastOptions): void {
    void this.feedback.showToast(message, { ...options, position: 'top' });
  }
}

const invalidCode = () => ({ header: translate('LOGIN.ERROR.invalidCode'), duration: 3000 });

const passwordFlow = environment.localBackend ? 'USER_PASSWORD_AUTH' : 'USER_SRP_AUTH';

/**
 * A sign-in fails if the service requires another step first, such as confirming the account. Maps this step to the
 * exception with the same meaning, for which the app has an error message.
 */
const unfinished: Record<string, string | undefined> = {
  CONFIRM_SIGN_UP: 'UserNotConfirmedException',
  RESET_PASSWORD: 'PasswordResetRequiredException',
};
