/*
 * Runs the real `NewUserService` and store against a mocked GraphQL client, and checks both the
 * requests that go out and the record that ends up in the store. A test sets the backend's replies
 * with `answer`, calls `createNewUser`, and reads the variables of the sent requests with `sent`.
 * The mocks are shared by the whole suite, so they are reset before each test, which also removes
 * the replies: `answer` must come before the call to the service.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { User } from 'app/api/models/user';
import { pageStorage } from 'app/core/device/page-storage';
import { rollbar } from 'app/core/logging/rollbar';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { NewUserService } from './new-user.service';

describe('NewUserService', () => {
  const send = vi.fn();
  const showToast = vi.fn();
  let store: StoreService;
  let service: NewUserService;

  // There is no Instagram handle here, so the public name is built from the first and last name:
  // `Ann` and `Lee` give `annlee`.
  const data = {
    identity: { username: 'Google_1', attributes: { sub: '7' } },
    profile: { firstName: 'Ann', lastName: 'Lee' },
    answers: { termsSigned: true },
  };
  // The opening parenthesis is part of the search, so a field isn't confused with a longer one
  // that begins the same way. The result holds the variables of each matching request, in the
  // order of sending.
  const sent = (operation: string) =>
    send.mock.calls.filter(([document]) => document.includes(`${operation}(`)).map(([, variables]) => variables);

  /** Mocks the backend's responses, by the request's root field. Any other request gets an empty response. */
  function answer(answers: Record<string, unknown>): void {
    send.mockImplementation((document: string) => {
      const [field] = Object.keys(answers).filter((name) => document.includes(`${name}(`));
      const value = answers[field];
      // An `Error` as the answer stands for a refused request: the promise rejects with an object
      // that has an `errors` list, not with the `Error` itself.
      return value instanceof Error
        ? Promise.reject({ errors: [{ message: value.message }] })
        : Promise.resolve({ data: { [field]: value } });
    });
  }

  beforeEach(() => {
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: FeedbackService, useValue: { showToast } },
        { provide: rollbar, useValue: { error: () => undefined } },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setKey('authenticated', true);
    service = TestBed.inject(NewUserService);
  });

  // The found record has the id 1 and the new user has 7, so the name counts as taken by someone
  // else. Each added digit is a random number below 4, rounded down, hence the range 0 to 3: a
  // possible result is `annlee0312`.
  it.each([
    ['leaves the public name without digits if it is free', [], /^annlee$/],
    ['adds random digits to the public name if it is taken', [{ id: '1' }], /^annlee[0-3]{4}$/],
  ])('%s', async (_, items, username) => {
    answer({ getUserByUsername: { items }, createUser: { id: '7' } });
    await service.createNewUser(data);
    expect(store.getObject('currentUser')).toMatchObject({ id: '7', username: expect.stringMatching(username) });
    // Comparing with a list of one element also proves that the record was created exactly once.
    expect(sent('createUser')).toEqual([
      { input: expect.objectContaining({ username: expect.stringMatching(username) }) },
    ]);
  });

  it('creates no public name from the phone number if the user has given no name', async () => {
    answer({ createUser: { id: '7' } });
    const attributes = { sub: '7', phone_number: '+27821110003' };
    await service.createNewUser({ ...data, identity: { username: '+27821110003', attributes }, profile: null });
    const [{ input }] = sent('createUser');
    expect(input).toMatchObject({ phone: '+27821110003' });
    // The key must be missing altogether, because the backend refuses an empty `username`. With
    // neither a handle nor a name, `publicName` returns an empty object, which adds no key to the
    // record.
    expect(input).not.toHaveProperty('username');
  });

  it('reports an invitation only once', async () => {
    pageStorage.setItem('invitedBy', 'ben');
    answer({ createUser: { id: '7' }, registerInvitedSignUp: '{"statusCode":200}' });
    await service.createNewUser(data);
    // `createNewUser` doesn't wait for the invitation to be sent. The flag is stored only after
    // the backend has answered, so from here on the first report is complete.
    await vi.waitFor(() => expect(pageStorage.getItem('invitedByTriggered')).toBe('true'));
    await service.createNewUser(data);
    // `arguments` can't be a variable name in strict mode, so it is renamed. It holds a JSON
    // string, which has to be parsed before its fields can be compared.
    const [{ arguments: invitation }, ...more] = sent('registerInvitedSignUp');
    expect(JSON.parse(invitation)).toMatchObject({ invitedUserId: '7', inviteeUserId: 'ben' });
    expect(more).toEqual([]);
  });

  it('completes a record that lacks the signed terms', async () => {
    const stored: User = { id: '7', firstName: 'Dora', username: 'dora', points: 120, termsSigned: false };
    store.setObject('currentUser', stored);
    answer({ updateUser: { id: '7' } });
    // The stored first name `Dora` stays although the sign-up data says `Ann`. Only what the
    // record lacks is filled in: the last name and the signed terms.
    expect(await service.createNewUser(data)).toMatchObject({ ...stored, lastName: 'Lee', termsSigned: true });
    const [{ input }] = sent('updateUser');
    expect(input).toMatchObject({ id: '7', termsSigned: true });
    // The points stay in the local record, as checked above, but the update must not send them.
    expect(Object.keys(input)).not.toContain('points');
    expect(sent('createUser')).toEqual([]);
  });

  it('shows a failure, and updates the record with the new answers on a retry', async () => {
    answer({ createUser: new Error('Refused') });
    expect(await service.createNewUser(data)).toBeNull();
    expect(showToast).toHaveBeenCalledWith('Something went wrong when creating your account.', expect.anything());
    // A refusal leaves the user signed in, so they can try again. An unexpected exception would
    // sign them out instead.
    expect(store.isGuest()).toBe(false);

    answer({ createUser: { id: '7' }, updateUser: { id: '7' } });
    // The service remembers the first attempt, so this call sends `createUser` and then
    // `updateUser` with the same input. `Anna` from the answers wins over `Ann` from the profile.
    await service.createNewUser({ ...data, answers: { firstName: 'Anna' } });
    expect(sent('updateUser')[0]).toMatchObject({ input: { id: '7', firstName: 'Anna' } });
  });

  it('adds the city to the record once the tabs have found it', async () => {
    answer({ createUser: { id: '7' }, updateUser: { id: '7' } });
    await service.createNewUser(data);
    // The city is set only after `createNewUser` has resolved, which triggers the waiting
    // `addCity`. For a place around the user, the nearest city is saved, not the title: `Paarl`
    // instead of `around me`.
    store.setObject('city', { title: 'around me', location: { lat: 1, lon: 2 }, nearestCity: 'Paarl' });
    await vi.waitFor(() => expect(store.getObject('currentUser')?.city).toBe('Paarl'));
    expect(sent('updateUser').map(({ input }) => input.city)).toContain('Paarl');
  });
});
