/*
 * Tests deleting an account and saving e-mail settings with a fake GraphQL client, so the
 * service's own handling of answers and failures runs. The deletion tests choose a reply by the
 * text of the request and compare the notice that the user gets. The e-mail tests look at what is
 * written when responses are stale, when another device has made changes, and when the record
 * can't be read.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { OwnChanges } from 'app/api/own-changes';
import { UserService } from 'app/auth/user.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { of } from 'rxjs';
import { SettingsService } from './settings.service';

const removed = 'Successfully removed this account and all its data';
/**
 * Also the start of the longer message in which the backend gives a reason, such as "Busy".
 */
const failed = 'Failed to remove account';

describe('deleting an account', () => {
  const send = vi.fn();
  const showToast = vi.fn();
  const logout = vi.fn();
  const presentYesNoAlert = vi.fn();
  let settings: SettingsService;

  beforeEach(() => {
    // Clears the replies of the mocks as well as their calls, so the default answer to the
    // confirmation must be set after this.
    vi.resetAllMocks();
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    presentYesNoAlert.mockResolvedValue(true);
    // Runs the work without an overlay and passes its result on, because the service decides by
    // that result whether to sign the user out.
    const whileLoading = (_: string, work: () => unknown) => work();
    TestBed.configureTestingModule({
      providers: [
        SettingsService,
        { provide: GraphqlClient, useValue: { send } },
        { provide: UserService, useValue: { logout } },
        {
          provide: FeedbackService,
          useValue: { showToast, presentYesNoAlert, showLoading: async () => undefined, whileLoading },
        },
      ],
    });
    // The service takes the cognitoUsername from the store, not from its caller, so the record
    // must be there before the deletion starts.
    TestBed.inject(StoreService).setObject('currentUser', { id: '17', cognitoUsername: 'Zoë' });
    settings = TestBed.inject(SettingsService);
  });

  afterEach(() => vi.useRealTimers());

  // The backend's answer is a JSON string inside the GraphQL data, hence the extra stringify.
  const answered = (answer: object) => async () => ({ data: { deleteUserAccount: JSON.stringify(answer) } });
  // Stands for a request without a response. The service can't tell from this whether the account
  // is gone, so it reads the status next.
  const lost = () => Promise.reject({ errors: [{ message: 'Network Error' }] });
  const reads = (user: object | null) => async () => ({ data: { getUser: user } });

  // The first two cases need no status, since a readable answer settles the outcome. In the
  // others, a deleted or absent record counts as success, while an active or unreadable one counts
  // as failure.
  it.each([
    { how: 'it succeeds', deletion: answered({ statusCode: 200 }), told: removed },
    { how: 'the backend refuses', deletion: answered({ statusCode: 409, body: 'Busy' }), told: `${failed} - Busy` },
    { how: 'only the response is lost', deletion: lost, status: reads({ id: '17', status: 'DELETED' }), told: removed },
    { how: 'there is no record any more', deletion: lost, status: reads(null), told: removed },
    { how: 'the request is lost', deletion: lost, status: reads({ id: '17', status: 'ACTIVE' }), told: failed },
    { how: 'the outcome is unknown', deletion: lost, status: lost, told: failed },
  ])('if $how, shows "$told"', async ({ deletion, status, told }) => {
    send.mockImplementation((document: string) => (document.includes('deleteUserAccount') ? deletion() : status!()));
    // Not awaited yet: the timers must advance while the deletion is still running, or its waits
    // would never end.
    const done = settings.deleteUserAccount('17');
    await vi.runAllTimersAsync();
    await done;
    // A success is announced through logout and a failure through a toast, so the first entry of
    // the joined list is the notice, whichever way it came.
    const [notice] = [
      ...logout.mock.calls.map(([{ message }]) => message),
      ...showToast.mock.calls.map(([text]) => text),
    ];
    expect([notice, logout.mock.calls.length]).toEqual([told, told === removed ? 1 : 0]);
    const request = { id: '17', cognitoUsername: 'Zoë', env: 'DEV' };
    // The first request is the deletion; any later ones read the status. The username must arrive
    // unchanged, and the environment in capitals.
    expect(send.mock.calls[0][1]).toEqual({ arguments: JSON.stringify(request) });
  });

  it('does nothing if the user cancels', async () => {
    presentYesNoAlert.mockResolvedValue(false);
    await settings.deleteUserAccount('17');
    expect([send.mock.calls.length, logout.mock.calls.length]).toEqual([0, 0]);
  });
});

// Saves three settings in a row while the backend keeps answering with the original record, in
// which offers and transactions are true. The last write must still contain the first change, but
// not the refused second one.
it('saving an e-mail setting keeps the one saved before, even if the response is stale', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const user = { id: '17', emailSettings: { offers: true, transactions: true } };
  let isRefused = false;
  const send = vi.fn(async (document: string, _variables: object) => {
    // Refuses writes only. Reads must go on working, or the service would stop before it tries to
    // write.
    if (isRefused && document.includes('mutation')) throw { errors: [{ message: 'Not allowed' }] };
    return { data: { getUser: user, updateUser: user } };
  });
  TestBed.configureTestingModule({
    providers: [
      SettingsService,
      { provide: GraphqlClient, useValue: { send } },
      { provide: FeedbackService, useValue: { showToast: () => undefined } },
    ],
  });
  TestBed.inject(StoreService).setObject('currentUser', user);
  const settings = TestBed.inject(SettingsService);
  await settings.setEmailsetting('transactions', false);
  isRefused = true;
  // The write is refused, and the record read afterwards still has offers as true, so this change
  // counts as not saved.
  await settings.setEmailsetting('offers', false);
  isRefused = false;
  await settings.setEmailsetting('loyaltyCard', false);
  const emailSettings = { transactions: false, offers: true, loyaltyCard: false };
  // The last save succeeds and needs no further read, so the last request is its write. It holds
  // false for transactions from the first save, true for offers, and false for loyaltyCard.
  expect(send.mock.lastCall![1]).toMatchObject({ input: { emailSettings } });
});

// `found` is what the backend holds, or null if reading fails. `writes` is what must be saved next
// to the new setting, or null if nothing may be written.
it.each([
  { what: 'keeps changes from another device', found: { offers: false }, writes: { offers: false } },
  { what: 'isn’t saved if the others are unknown', found: null, writes: null },
])('an e-mail setting $what', async ({ found, writes }) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const showToast = vi.fn();
  // Records the changes that would be saved and reports success with an id, so no read follows to
  // find out whether they were saved.
  const updateUserInDb$ = vi.fn(() => of('17'));
  const send = async () => {
    if (!found) throw { errors: [{ message: 'Network Error' }] };
    return { data: { getUser: { emailSettings: found } } };
  };
  TestBed.configureTestingModule({
    providers: [
      SettingsService,
      { provide: GraphqlClient, useValue: { send } },
      { provide: UserService, useValue: { updateUserInDb$, ownChanges: new OwnChanges() } },
      { provide: FeedbackService, useValue: { showToast } },
    ],
  });
  // The store says true for offers and the backend says false, so the written value shows which of
  // the two was used.
  TestBed.inject(StoreService).setObject('currentUser', { id: '17', emailSettings: { offers: true } });
  await TestBed.inject(SettingsService).setEmailsetting('transactions', true);
  // In the first case this gives false for offers and true for transactions. In the second it
  // stays null, so no write and one toast are expected.
  const written = writes && { emailSettings: { ...writes, transactions: true } };
  expect(updateUserInDb$.mock.calls).toEqual(written ? [[written]] : []);
  expect(showToast).toHaveBeenCalledTimes(written ? 0 : 1);
});
