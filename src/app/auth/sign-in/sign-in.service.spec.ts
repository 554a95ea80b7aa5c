/*
 * Runs the sign-in service against a stubbed `fetch`, and checks what its callers and the user are
 * told. `serve` sets the response to each operation, and `asked` records the operations in order,
 * so that a test can tell which requests followed a failure. Toasts end in the `showToast` mock.
 * `beforeEach` resets the mock, the record and the connection, so a test that needs responses
 * calls `serve` before the service.
 */
import { TestBed } from '@angular/core/testing';
import { pageStorage } from 'app/core/device/page-storage';
import { setTexts, speak } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import af from 'assets/i18n/af.json';
import { backendRecord } from 'environments/backend-record';
import { SignInService } from './sign-in.service';

const ann = 'ann@example.com';
const phone = '+27821110001';

describe('SignInService', () => {
  // `whileLoading` is a plain function, so `vi.resetAllMocks` doesn't touch it and the work still
  // runs.
  const feedback = { showToast: vi.fn(), whileLoading: (_: string, work: () => unknown) => work() };
  let isConnected: boolean;
  let asked: string[];
  let signIn: SignInService;

  /** Mocks the sign-in service's responses, by operation. A string is the name of a failure. */
  function serve(answers: Record<string, string | object>): void {
    vi.stubGlobal('fetch', async (_: unknown, { headers }: { headers: Record<string, string> }) => {
      // The header has the operation after a dot: "AWSCognitoIdentityProviderService.SignUp" gives
      // "SignUp".
      const operation = headers['x-amz-target'].split('.')[1];
      asked.push(operation);
      // An operation without an entry succeeds with an empty object, so a test lists only the
      // responses that matter to it.
      const answer = answers[operation];
      return typeof answer === 'string'
        ? Response.json({ __type: answer, message: "The service's own words" }, { status: 400 })
        : Response.json(answer ?? {});
    });
  }

  beforeEach(() => {
    vi.resetAllMocks();
    asked = [];
    isConnected = true;
    TestBed.configureTestingModule({
      providers: [
        { provide: FeedbackService, useValue: feedback },
        { provide: LinksService, useValue: {} },
        { provide: NetworkService, useValue: { isConnected: () => isConnected } },
        { provide: LoggerService, useValue: { error: () => undefined } },
      ],
    });
    signIn = TestBed.inject(SignInService);
  });

  afterEach(() => {
    sessionStorage.clear();
    vi.unstubAllGlobals();
  });

  it.each([
    { who: 'a guest', user: null, answer: 'code=a-code', told: 1 },
    { who: 'a guest who has cancelled', user: null, answer: 'error=access_denied', told: 0 },
    { who: 'a user who is signed in already', user: 'ann', answer: 'code=a-code', told: 0 },
  ])('toasts after a provider’s sign-in has failed for $who: $told', async ({ user, answer, told }) => {
    // The sign-in client keeps the last user's name under this key. With it,
    // `completeSocialSignIn` finds a session and shows no toast, though the answer is the same as
    // the guest's.
    const key = `CognitoIdentityServiceProvider.${backendRecord.aws_user_pools_web_client_id}.LastAuthUser`;
    if (user) pageStorage.setItem(key, user);
    await signIn.completeSocialSignIn(new URLSearchParams(`${answer}&state=used`));
    // Remove the user before the expectation, so that a failed case doesn't leave them to the next
    // one.
    pageStorage.removeItem(key);
    expect(feedback.showToast).toHaveBeenCalledTimes(told);
  });

  // `failure` maps an operation to the exception with which it fails. Without `told`, the case
  // expects no toast at all.
  interface Case {
    what: string;
    call: () => Promise<unknown>;
    failure: Record<string, string>;
    answer: string | boolean | null;
    told?: string;
  }

  // `signIn` is assigned in `beforeEach`, after the table of cases is built, so the cases hold
  // functions that read it later.
  const login = (silent?: boolean) => signIn.login(ann, 'password', silent);
  const signUp = () => signIn.signUp(ann, 'password');

  it.each<Case>([
    {
      what: 'a wrong password',
      call: () => login(),
      failure: { InitiateAuth: 'NotAuthorizedException' },
      answer: 'NotAuthorizedException',
      told: 'Incorrect password - please try again.',
    },
    {
      what: 'a failure without its own message',
      call: () => login(),
      failure: { InitiateAuth: 'InternalErrorException' },
      answer: 'InternalErrorException',
      told: 'Something went wrong',
    },
    {
      what: 'a failure that the caller handles',
      // `silent` suppresses only the toast: the failure is still logged, and its name returned.
      call: () => login(true),
      failure: { InitiateAuth: 'UserNotFoundException' },
      answer: 'UserNotFoundException',
    },
    {
      what: 'an e-mail address with an account',
      call: signUp,
      failure: { SignUp: 'UsernameExistsException' },
      answer: 'UsernameExistsException',
    },
    {
      what: 'a refused e-mail address',
      call: signUp,
      failure: { SignUp: 'UserLambdaValidationException' },
      answer: null,
      told: 'There was an unknown issue, please try again.',
    },
    {
      what: 'a refused phone number',
      // The same failure shows a toast for an e-mail address. The attribute "phone_number" makes
      // the difference.
      call: () => signIn.signUp(phone, 'password', 'phone_number'),
      failure: { SignUp: 'UserLambdaValidationException' },
      answer: null,
    },
    {
      what: 'an expired code for a new password',
      // In English, `showRawFailure` shows the message of the response instead of the app's text.
      call: () => signIn.forgotPasswordSubmit(ann, '0000', 'password'),
      failure: { ConfirmForgotPassword: 'ExpiredCodeException' },
      answer: false,
      told: "The service's own words",
    },
  ])('shows the right toast, or none, for $what', async ({ call, failure, answer, told }) => {
    serve(failure);
    expect(await call()).toBe(answer);
    // Comparing the whole list also catches a second toast.
    expect(feedback.showToast.mock.calls.map(([text]) => text)).toEqual(told ? [told] : []);
  });

  it('shows a failure in Afrikaans, though the service responds in English', async () => {
    setTexts('af', af);
    speak('af');
    serve({ ConfirmForgotPassword: 'CodeMismatchException' });
    await signIn.forgotPasswordSubmit(ann, '0000', 'password');
    // The language outlasts the test, so switch back before an expectation can fail.
    speak('en');
    expect(feedback.showToast.mock.calls[0][0]).toBe(af.LOGIN.ERROR.CodeMismatchException);
  });

  it('sends a new code if the account isn’t confirmed yet', async () => {
    serve({ InitiateAuth: 'UserNotConfirmedException' });
    expect(await login()).toBe('UserNotConfirmedException');
    // `mapErrorMessage` doesn't wait for the new code, so the second request may start after
    // `login` has resolved.
    await vi.waitFor(() => expect(asked).toEqual(['InitiateAuth', 'ResendConfirmationCode']));
  });

  // The response to a sign-in without a password: the service asks for the code. `login` counts
  // this as a success and resolves to undefined.
  const question = { ChallengeName: 'CUSTOM_CHALLENGE', ChallengeParameters: {}, Session: 'a-session' };
  const invalidCode = { header: 'Invalid Code', duration: 3000, position: 'top' };

  // After a wrong code, the service repeats its question and the old code stays valid. After the
  // third, it refuses, and `tryCode` starts a new sign-in with the saved phone number.
  it.each([
    ['a wrong code', question, []],
    ['the third wrong code, and requests a new one', 'NotAuthorizedException', ['InitiateAuth']],
  ])('asks for the newest code after %s', async (_, answer, askedThen) => {
    serve({ InitiateAuth: question, RespondToAuthChallenge: answer });
    expect(await signIn.login(phone)).toBeUndefined();
    // Forget the request of `login`, which has only prepared the challenge and the phone number.
    asked = [];
    expect(await signIn.sendLoginConfirmCode('0000')).toBe(false);
    expect(asked).toEqual(['RespondToAuthChallenge', ...askedThen]);
    expect(feedback.showToast.mock.lastCall).toEqual(['Please use your most recently received code.', invalidCode]);
  });

  it.each([
    [true, "Our service can't be reached right now. It isn't your fault: please try again in a little while."],
    [false, "Internet can't be found. Try again when you're back online 😉"],
  ])('blames the connection, not the code, if there is no response; online: %s', async (connected, told) => {
    serve({ InitiateAuth: question });
    await signIn.login(phone);
    isConnected = connected;
    // Fake the timers only now: `login` needs real ones, but the time limit of the next request
    // must start on the fake clock.
    vi.useFakeTimers();
    vi.stubGlobal('fetch', () => new Promise(() => undefined));
    const answer = signIn.sendLoginConfirmCode('2468');
    await vi.advanceTimersByTimeAsync(30_000);
    vi.useRealTimers();
    expect(await answer).toBe(false);
    // Without "Invalid Code" as the header, since the code may have been correct.
    expect(feedback.showToast.mock.lastCall).toEqual([told, { about: 'connection', duration: 5000, position: 'top' }]);
  });

  it('sends a code to confirm the address if the service refuses one for a new password', async () => {
    serve({ ForgotPassword: 'InvalidParameterException' });
    // The lower-case spelling is tried first. The capital one would follow only after
    // "UserNotFoundException", so each operation is requested once.
    expect(await signIn.onForgotPassword('Ann@example.com')).toEqual({ username: ann, confirmsAddress: true });
    expect(asked).toEqual(['ForgotPassword', 'ResendConfirmationCode']);
  });
});
