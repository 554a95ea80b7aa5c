/*
 * Checks how long `finish` waits for the provider's profile before it creates the record. Fake
 * timers and a delayed `fetch` simulate a slow provider and one that never answers in time, so the
 * test doesn't wait in real time.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { AuthService } from 'app/auth/auth.service';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { of } from 'rxjs';
import { NewUserService } from './new-user.service';
import { OnboardingService } from './onboarding.service';

const identity = { username: 'Google_1', attributes: { sub: '7', zoneinfo: 'token' } };
const createNewUser = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  // With null as the result, `finish` ends without opening the tabs, so an empty object is enough
  // as the `NavController`.
  createNewUser.mockReset().mockResolvedValue(null);
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { authed: of(true), currentAuthenticatedUser: () => identity } },
      { provide: NewUserService, useValue: { createNewUser } },
      { provide: FeedbackService, useValue: { hideLoading: async () => undefined } },
      { provide: LoggerService, useValue: { error: () => undefined } },
      { provide: NavController, useValue: {} },
    ],
  });
  // A profile already in the store would keep `readProfile` from loading one.
  TestBed.inject(StoreService).setObject('socialData', null);
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it.each([
  ['waits for the name from the provider', 3000, 'Nina'],
  ['is created even if the provider never responds', 1e9, undefined],
])('the record %s', async (_, answersAfter, firstName) => {
  const answer = () => Response.json({ names: [{ givenName: 'Nina' }] });
  vi.stubGlobal('fetch', () => new Promise((resolve) => setTimeout(() => resolve(answer()), answersAfter)));
  const onboarding = TestBed.inject(OnboardingService);
  onboarding.readProfile();
  void onboarding.finish({ termsSigned: true });
  // Six seconds exceed the longest wait of 5000 ms. In the first case the name arrives at 3000 ms
  // and ends the wait early; in the second the limit ends it, and the record is created without a
  // profile.
  await vi.advanceTimersByTimeAsync(6000);
  expect(createNewUser).toHaveBeenCalledOnce();
  expect(createNewUser.mock.calls[0][0].profile?.firstName).toBe(firstName);
});
