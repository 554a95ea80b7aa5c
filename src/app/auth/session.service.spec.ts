/*
 * Runs `SessionService` with the real store and `UserService`, but mocks the backend client,
 * navigation, feedback and sign-out. A test saves a session on the device, sets what `send`
 * returns and calls `loadUser`. That promise resolves without waiting for `initUser`, so the
 * effects of a loaded record, such as navigation or updates, have to be polled with `vi.waitFor`.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { GraphqlClient } from 'app/api/graphql-client';
import type { User } from 'app/api/models/user';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { firstContentShown } from 'app/core/first-content';
import { keptLink } from 'app/core/kept-link';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { backendRecord } from 'environments/backend-record';
import { SessionService } from './session.service';
import { beginAtHostedPage } from './sign-in/hosted-page';
import { SignOutService } from './sign-out/sign-out.service';
import { UserService } from './user.service';

const kept = `CognitoIdentityServiceProvider.${backendRecord.aws_user_pools_web_client_id}`;
const ann = { id: '17', firstName: 'Zoë', termsSigned: true, appVersion: '11.0.1' };
/**
 * `send` rejects with this. `initUser` has to see a failure then, not `null`, which stands for a
 * new user without a record.
 */
const noConnection = { errors: [{ message: 'Network Error' }] };

/** Saves a session on the device, as the sign-in client does. */
function signIn(sub: string, attributes: object = {}): void {
  // The payload of a JWT is UTF-8, in which “ë” takes two bytes. Passing the string straight to
  // `btoa` would encode it as a single byte.
  const payload = new TextEncoder().encode(JSON.stringify({ sub, 'cognito:username': 'Zoë', ...attributes }));
  localStorage.setItem(`${kept}.LastAuthUser`, 'Zoë');
  localStorage.setItem(`${kept}.Zoë.idToken`, `header.${btoa(String.fromCharCode(...payload))}.signature`);
}

describe('SessionService', () => {
  const send = vi.fn();
  const navigateRoot = vi.fn();
  const showToast = vi.fn();
  const forgetUser = vi.fn();
  const logout = vi.fn();
  let session: SessionService;
  let store: StoreService;

  const reads = () => send.mock.calls.filter(([document]) => document.includes('GetUser($id: ID!)')).length;
  // Lists the names of the updated fields: a call with the input `{ lastLoggedIn: … }` adds
  // 'lastLoggedIn', and a call without an input adds nothing.
  const updates = () => send.mock.calls.flatMap(([, { input }]) => (input ? [Object.keys(input)] : [])).flat();

  beforeEach(() => {
    // `initUser` waits for the first content before it saves `lastLoggedIn`, and several tests
    // wait for that update.
    firstContentShown();
    // Has to run before the spies below are set up, since it would discard their implementations
    // too.
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: NavController, useValue: { navigateRoot } },
        { provide: FeedbackService, useValue: { showToast, closeModals: async () => undefined } },
        { provide: AnalyticsService, useValue: { identify: () => undefined, trackEvent: () => undefined } },
        { provide: SignOutService, useValue: { forgetUser, logout } },
      ],
    });
    store = TestBed.inject(StoreService);
    session = TestBed.inject(SessionService);
    const users = TestBed.inject(UserService);
    vi.spyOn(users, 'getUserSubscriptions').mockResolvedValue(true);
  });

  it('loads the user’s record only once, even if called several times at once', async () => {
    signIn('17');
    send.mockResolvedValue({ data: { getUser: ann } });
    // The first call sets `loadedUser` before it resolves, so that the second, which waits its
    // turn, finds nothing to load.
    await Promise.all([session.loadUser(), session.loadUser()]);
    await vi.waitFor(() => expect(store.getObject('currentUser')).toMatchObject({ firstName: 'Zoë' }));
    await session.loadUser();
    await vi.waitFor(() => expect(updates()).toContain('lastLoggedIn'));
    expect([reads(), updates().filter((field) => field === 'lastLoggedIn').length]).toEqual([1, 1]);
    expect(store.getKey('authenticated')).toBe(true);
    expect(navigateRoot).not.toHaveBeenCalled();
  });

  it('deletes the input saved for a provider’s sign-in if the guest signs in another way', async () => {
    await beginAtHostedPage('Google', { page: null, unsent: { note: 'By the window' } });
    const isOnPhone = () =>
      [localStorage, sessionStorage].some((storage) => JSON.stringify(storage).includes('window'));
    expect(isOnPhone()).toBe(true);
    // The device has no saved record of this user, so `initUser` calls `forgetHostedPage`, without
    // awaiting it.
    signIn('17');
    send.mockResolvedValue({ data: { getUser: ann } });
    await session.loadUser();
    await vi.waitFor(() => expect(isOnPhone()).toBe(false));
  });

  it('assigns the page that was saved during the sign-in to the user', async () => {
    // Saved without an owner, as for a guest. `claimWayBack` assigns it if the device has no saved
    // record of the user.
    await keptLink.saveWayBack({ wayBack: '/place/bar?type=booking' });
    signIn('17');
    send.mockResolvedValue({ data: { getUser: ann } });
    await session.loadUser();
    await vi.waitFor(async () => expect(await keptLink.owner()).toBe('17'));
  });

  it.each<{ name: string; user: User | null; route: string }>([
    { name: 'a new user', user: null, route: 'create-user/notifications' },
    {
      name: 'a user who has not accepted the terms',
      user: { ...ann, termsSigned: null },
      route: 'create-user/notifications',
    },
    { name: 'a blocked user', user: { ...ann, blocked: true }, route: 'user-blocked' },
  ])('opens $route for $name', async ({ user, route }) => {
    signIn('17');
    send.mockResolvedValue({ data: { getUser: user } });
    await session.loadUser();
    await vi.waitFor(() => expect(navigateRoot.mock.lastCall?.[0]).toBe(route));
    // For a new user, both sides are undefined: the store must not contain a user without a
    // record.
    expect(store.getObject('currentUser')?.id).toBe(user?.id);
  });

  it('keeps changes that the user makes while the record loads', async () => {
    signIn('17');
    store.setObject('currentUser', ann, true);
    // Changes the name while the request is under way. The response still has “Zoë”, but also new
    // points: the result has to combine the user's “Zoe” with the 5 points.
    send.mockImplementationOnce(async () => {
      store.updateObject('currentUser', { firstName: 'Zoe' });
      return { data: { getUser: { ...ann, points: 5 } } };
    });
    await session.loadUser();
    await vi.waitFor(() => expect(updates()).toContain('lastLoggedIn'));
    expect(store.getObject('currentUser')).toMatchObject({ firstName: 'Zoe', points: 5 });
    expect(reads()).toBe(1);
  });

  it('uses the user’s saved record when offline', async () => {
    signIn('17');
    store.setObject('currentUser', ann, true);
    // Clears only the record in memory, as after a restart of the app. The copy that was saved
    // with `true` remains on the device.
    store.setObject('currentUser', null);
    send.mockRejectedValue(noConnection);
    await session.loadUser();
    await vi.waitFor(() => expect(send).toHaveBeenCalled());
    expect(store.getObject('currentUser')?.id).toBe('17');
    expect([session.isRecordUnread(), showToast.mock.calls.length]).toEqual([false, 0]);
  });

  it('opens the onboarding only once, even if the record loads later', async () => {
    signIn('17');
    store.setObject('currentUser', { ...ann, termsSigned: null }, true);
    // The first load falls back to the saved copy, whose terms aren't accepted, and opens the
    // onboarding. The failure also resets `loadedUser`, so the later `loadUser` reads the record
    // again.
    send.mockRejectedValueOnce(noConnection);
    await session.loadUser();
    await vi.waitFor(() => expect(navigateRoot).toHaveBeenCalledOnce());
    // The mocked navigation doesn't change the address, but `lead` recognizes a running onboarding
    // by its path and by `first-steps`.
    history.replaceState(null, '', '/create-user/terms');

    send.mockResolvedValue({ data: { getUser: { ...ann, termsSigned: null } } });
    await session.loadUser();
    await vi.waitFor(() => expect(updates()).toContain('lastLoggedIn'));
    history.replaceState(null, '', '/');
    expect(navigateRoot).toHaveBeenCalledOnce();
  });

  it('treats a failed request neither as a new user nor as the last one', async () => {
    signIn('18');
    // The saved record belongs to user 17, not 18, so `initUser` must not use it as a copy.
    // Without a copy, the failure sets `isRecordUnread` instead of opening a page.
    store.setObject('currentUser', ann, true);
    store.setObject('currentUser', null);
    send.mockRejectedValue(noConnection);
    await session.loadUser();
    await vi.waitFor(() => expect(session.isRecordUnread()).toBe(true));
    expect(store.getObject('currentUser')).toBeNull();
    expect(navigateRoot).not.toHaveBeenCalled();

    send.mockResolvedValue({ data: { getUser: { ...ann, id: '18' } } });
    await session.loadUser();
    await vi.waitFor(() => expect(store.getObject('currentUser')?.id).toBe('18'));
    expect(session.isRecordUnread()).toBe(false);
  });

  it.each([
    ['another user is signed in', () => signIn('18')],
    ['the session has ended', () => localStorage.removeItem(`${kept}.Zoë.idToken`)],
  ])('deletes the last user’s data when %s', async (_, change) => {
    // A new service has no `lastUser` yet, so `loadUser` compares the session with this saved id.
    // In both cases, 17 differs from the session's id (18 or none), and `loadUser` returns before
    // it requests a record.
    store.setObject('userId', { id: '17' }, true);
    change();
    await session.loadUser();
    expect(forgetUser).toHaveBeenCalled();
    expect(send).not.toHaveBeenCalled();
  });

  it('signs the user out if the account was deleted', async () => {
    signIn('17');
    // `initUser` returns at this status before it opens a page or saves `lastLoggedIn`. It doesn't
    // call `logout` itself, so the sign-out has to come from the services that it uses.
    send.mockResolvedValue({ data: { getUser: { id: '17', status: 'DELETED' } } });
    await session.loadUser();
    await vi.waitFor(() => expect(logout).toHaveBeenCalled());
    expect(store.getObject('currentUser')).toBeNull();
    expect([navigateRoot.mock.calls.length, updates()]).toEqual([0, []]);
  });
});
