/*
 * Tests the e-mail steps against a mocked `SignInService`: the outcome of a step, the requests it
 * sends and the toasts it shows. A test sets a form's value, queues the service's answers and then
 * calls the steps. The steps hand the account on through `EmailSignIn.account`, so their order
 * matters: `confirm` uses the address that the step before it has stored.
 */
import { TestBed } from '@angular/core/testing';
import { preferences } from 'app/core/device/preferences';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { unanswered } from '../sign-in/failure-texts';
import { SignInService } from '../sign-in/sign-in.service';
import { EmailSignIn } from './email-sign-in';

/**
 * `login` resolves to one of these names when it fails and to undefined when it succeeds. It isn't
 * expected to reject.
 */
const [missing, unconfirmed, refused, tooMany] = [
  'UserNotFoundException',
  'UserNotConfirmedException',
  'NotAuthorizedException',
  'LimitExceededException',
];

describe('EmailSignIn', () => {
  const service = {
    signUp: vi.fn(),
    login: vi.fn(),
    confirmSignUp: vi.fn(),
    resendSignUp: vi.fn(),
    // Not a mock, so the reset before each test leaves it alone, and an expected toast can name
    // its failure.
    mapErrorMessage: (name: string) => `text of ${name}`,
    onForgotPassword: vi.fn(),
    forgotPasswordSubmit: vi.fn(),
  };
  const showToast = vi.fn();
  let steps: EmailSignIn;

  const toasts = () => showToast.mock.calls.map(([message]) => message);

  beforeEach(async () => {
    vi.resetAllMocks();
    // The defaults must follow the reset, which would remove them. Without a truthy result from
    // `confirmSignUp`, `confirm` would stop before it signs the user in or sends a reset code.
    service.resendSignUp.mockResolvedValue(true);
    service.confirmSignUp.mockResolvedValue(true);
    // Must come before the injection below, because the constructor of `EmailSignIn` starts
    // reading the saved address. One that an earlier test has saved could end up in the form.
    await preferences.clear();
    TestBed.configureTestingModule({
      providers: [
        EmailSignIn,
        { provide: SignInService, useValue: service },
        { provide: FeedbackService, useValue: { showToast } },
      ],
    });
    steps = TestBed.inject(EmailSignIn);
  });

  it.each([
    { name: 'signs the user in', failures: [undefined], event: 'SIGNED_IN', tried: ['ann@x.org'], said: [] },
    {
      name: 'tries another spelling of the address',
      failures: [missing, undefined],
      event: 'SIGNED_IN',
      tried: ['ann@x.org', 'Ann@x.org'],
      said: [],
    },
    {
      name: 'reports a wrong password',
      failures: [refused],
      event: undefined,
      tried: ['ann@x.org'],
      said: ['Incorrect email or password'],
    },
    {
      name: 'keeps the sheet open without a response',
      failures: [unanswered],
      event: undefined,
      tried: ['ann@x.org'],
      said: [`text of ${unanswered}`],
    },
    {
      name: 'closes the sheet after too many attempts',
      failures: [tooMany],
      event: 'FAILED',
      tried: ['ann@x.org'],
      said: [`text of ${tooMany}`],
    },
    {
      name: 'closes the sheet if there is no account',
      failures: [missing, missing],
      event: 'FAILED',
      tried: ['ann@x.org', 'Ann@x.org'],
      said: [`text of ${missing}`],
    },
  ])('login $name', async ({ failures, event, tried, said }) => {
    // One result is used up per attempt. A further attempt would get undefined, which counts as a
    // successful sign-in, so a surplus request shows up in the outcome or in the calls.
    for (const failure of failures) service.login.mockResolvedValueOnce(failure);
    steps.loginForm().value.set({ email: 'ANN@x.org', password: 'secret' });
    expect(await steps.login()).toBe(event);
    expect(service.login.mock.calls).toEqual(tried.map((address) => [address, 'secret', true]));
    expect(toasts()).toEqual(said);
    // The address is saved as the user typed it, not in the spelling that worked, and nothing is
    // saved unless the sign-in succeeds.
    expect(await preferences.getJson('zelk-login-info')).toEqual(event === 'SIGNED_IN' ? { email: 'ANN@x.org' } : null);
  });

  it('confirms an account in the spelling that exists', async () => {
    service.login.mockResolvedValueOnce(missing).mockResolvedValueOnce(unconfirmed);
    steps.loginForm().value.set({ email: 'ann@x.org', password: 'secret' });
    expect(await steps.login()).toBe('UNCONFIRMED');
    expect(await steps.confirm('2468')).toBe('SIGNED_IN');
    expect(service.resendSignUp).toHaveBeenCalledWith('Ann@x.org');
    expect(service.confirmSignUp).toHaveBeenCalledWith('2468', 'Ann@x.org');
    expect(service.login).toHaveBeenLastCalledWith('Ann@x.org', 'secret');
  });

  it('confirms the new account, not the one that was tried before it', async () => {
    service.signUp.mockResolvedValueOnce('UsernameExistsException').mockResolvedValueOnce('CREATED');
    service.login.mockResolvedValueOnce(refused);
    steps.signUpForm().value.set({ email: 'ann@x.org', password: 'not-her-own' });
    expect(await steps.signUp()).toBeUndefined();
    steps.signUpForm().value.set({ email: 'Anna@x.org', password: 'lemon-tree' });
    expect(await steps.signUp()).toBe('UNCONFIRMED');
    await steps.confirm('2468');
    expect(service.confirmSignUp).toHaveBeenCalledWith('2468', 'anna@x.org');
    expect(service.login).toHaveBeenLastCalledWith('anna@x.org', 'lemon-tree');
  });

  it('confirms an unconfirmed address before its password is reset', async () => {
    // The same request for a reset is answered twice: first the address needs confirming, then it
    // no longer does.
    const sent = { username: 'Ann@x.org', confirmsAddress: true };
    service.onForgotPassword.mockResolvedValueOnce(sent).mockResolvedValueOnce({ ...sent, confirmsAddress: false });
    // The guessed password must not reach the account. `confirm` takes an empty password as the
    // sign to send a reset code, and with a guess in its place it would try to log in.
    steps.signUpForm().value.set({ email: 'ann@x.org', password: 'a-guess' });
    expect(await steps.forgotPassword()).toBe('UNCONFIRMED');
    expect(await steps.confirm('2468')).toBe('RESET_CODE_SENT');
    expect(service.confirmSignUp).toHaveBeenCalledWith('2468', 'Ann@x.org');
    expect(steps.passwordResetForm.email().value()).toBe('Ann@x.org');
    expect(service.login).not.toHaveBeenCalled();
  });

  it('sends no request with invalid input', async () => {
    await steps.login();
    await steps.forgotPassword();
    // One character short of the minimum of 8.
    steps.signUpForm().value.set({ email: 'ann@x.org', password: 'seven77' });
    await steps.signUp();
    // The form itself is valid, as none of its rules compares the two passwords. `resetPassword`
    // compares them before it sends the request.
    steps.passwordResetForm().value.set({ email: 'ann@x.org', code: '1', password: 'one', passwordConfirm: 'two' });
    await steps.resetPassword();
    for (const call of [service.signUp, service.login, service.onForgotPassword, service.forgotPasswordSubmit]) {
      expect(call).not.toHaveBeenCalled();
    }
    // The invalid login and sign-up add no toast.
    expect(toasts()).toEqual(['Enter your email first!', 'Your passwords do not match!']);
  });
});
