import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { AnalyticsService } from '../analytics/analytics.service';
import { PermissionsService } from '../permissions/permissions.service';
import { StoreService } from '../store/store.service';
import { AppStateService } from './app-state.service';

describe('AppStateService', () => {
  const trackEvent = vi.fn();
  const checkPermissions = vi.fn();
  const router = { url: '' };
  let appState: AppStateService;

  const setActive = (isActive: boolean) => appState.setAppState({ isActive });

  beforeEach(() => {
    // The fake timers also drive performance.now, so a session lasts exactly as long as the test
    // advances them.
    vi.useFakeTimers();
    trackEvent.mockReset();
    checkPermissions.mockResolvedValue('granted');
    router.url = '/tabs/tabs/discover';
    TestBed.configureTestingModule({
      providers: [
        { provide: Router, useValue: router },
        { provide: StoreService, useValue: { setObject: () => undefined } },
        { provide: PermissionsService, useValue: { checkPermissions } },
        { provide: AnalyticsService, useValue: { trackEvent } },
      ],
    });
    appState = TestBed.inject(AppStateService);
  });

  afterEach(() => vi.useRealTimers());

  it('emits the current state and then each change to every subscriber', async () => {
    const early: boolean[] = [];
    const late: boolean[] = [];
    appState.appState$.subscribe(({ isActive }) => early.push(isActive));
    await setActive(true);
    await setActive(true);
    await setActive(false);
    // The late subscriber gets the current false at once. The repeated false is dropped, then both
    // subscribers get true.
    appState.appState$.subscribe(({ isActive }) => late.push(isActive));
    await setActive(false);
    await setActive(true);
    expect([early, late]).toEqual([
      [true, false, true],
      [false, true],
    ]);
  });

  // Seconds are rounded: 1.499 gives 1 and 1.5 gives 2. The second inactive state must not report
  // the session again.
  it.each([
    { session: 1499, seconds: 1 },
    { session: 1500, seconds: 2 },
  ])('reports a session of $session ms once, as $seconds s', async ({ session, seconds }) => {
    await setActive(true);
    vi.advanceTimersByTime(session);
    await setActive(false);
    await setActive(false);
    expect(trackEvent.mock.calls).toEqual([['Session Time', { seconds }]]);
  });

  // Each row breaks just one condition for a session: the first two are on onboarding pages, the
  // last lacks the permission.
  it.each([
    { url: '/welcome', permission: 'granted' },
    { url: '/create-user/gender', permission: 'granted' },
    { url: '/tabs/tabs/discover', permission: 'prompt' },
  ])('reports no session on $url with the location permission "$permission"', async ({ url, permission }) => {
    router.url = url;
    checkPermissions.mockResolvedValue(permission);
    await setActive(true);
    await setActive(false);
    expect(trackEvent).not.toHaveBeenCalled();
  });
});
