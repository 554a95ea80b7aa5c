/*
 * Runs the real `ApiService` on a fake `GraphqlClient`, whose `send` resolves with a reply or
 * rejects with a failure. The tests check both ends of that path: the arguments that reach `send`,
 * and the data or error code that comes back. They begin with `runQuery` and `runMutation`, go on
 * to the choice of credentials in `ask`, and end with the sequences of requests that `createOnce`
 * makes. Session state comes from the `StoreService`, which a test must fill before it sends a
 * request that depends on it.
 */
import { TestBed } from '@angular/core/testing';
import { rollbar } from 'app/core/logging/rollbar';
import { StoreService } from 'app/core/store/store.service';
import { type Observable, lastValueFrom, toArray } from 'rxjs';
import { ApiService } from './api.service';
import { GraphqlClient } from './graphql-client';

/**
 * Gives the tests access to `ask`, which is protected. Without a signer, `read` passes undefined
 * on, so that the default of `ask` applies.
 */
class CityReader extends ApiService {
  read(signer?: 'guest' | 'user') {
    return this.ask('query { getCity }', {}, signer);
  }
}

/**
 * Builds a failure in the form of a GraphQL reply, with one error per message. Without arguments,
 * the list of errors is empty.
 */
const error = (...messages: string[]) => ({ errors: messages.map((message) => ({ message })) });
/**
 * Collects all values until the stream completes, so that an expected `[value]` also proves that
 * there was exactly one.
 */
const valuesOf = (stream: Observable<unknown>) => lastValueFrom(stream.pipe(toArray()));

describe('ApiService', () => {
  const send = vi.fn();
  let api: ApiService;

  beforeEach(() => {
    // The mock is shared by all tests. Without the reset, calls and queued outcomes of earlier
    // tests would leak into the counts and replies of the next one.
    send.mockReset();
    // `runQuery` logs failures that it turns into codes. The mock keeps these expected errors out
    // of the test output.
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: rollbar, useValue: {} },
      ],
    });
    api = TestBed.inject(ApiService);
  });

  it('sends the request immediately and only once, however many subscribe', async () => {
    send.mockResolvedValue({ data: { getCity: { id: 'a' } } });
    const result = api.runQuery('query', { id: 'a' }, 'getCity');
    // Nobody has subscribed yet: the request goes out while `runQuery` itself runs.
    expect(send).toHaveBeenCalledTimes(1);
    expect([await valuesOf(result), await valuesOf(result)]).toEqual([[{ id: 'a' }], [{ id: 'a' }]]);
    expect(send).toHaveBeenCalledTimes(1);
  });

  it.each([
    ['null for a missing record', { data: { getCity: null } }, null],
    ['undefined for a missing root field', { data: {} }, undefined],
    ['a requested list without items as it is', { data: { getCity: { items: null } } }, { items: null }],
  ])('returns %s', async (_, reply, value) => {
    send.mockResolvedValue(reply);
    expect(await valuesOf(api.runQuery('query', {}, 'getCity'))).toEqual([value]);
  });

  it('removes null items from lists, and replaces missing lists inside records by empty ones', async () => {
    // Has a null in a plain array, a nested list without items and a missing single record. Only
    // the first two are repaired: `venue` must stay null, because that means there is none.
    const broken = { id: 'a', categories: ['Jazz', null], tickets: { items: null }, venue: null };
    send.mockResolvedValue({ data: { listEvents: { items: [broken, null], nextToken: null } } });
    const whole = { id: 'a', categories: ['Jazz'], tickets: { items: [] }, venue: null };
    const page = { items: [whole], nextToken: null };
    expect(await valuesOf(api.runQuery('query', {}, 'listEvents'))).toEqual([page]);
  });

  // The first message decides: "Network Error" followed by "Unauthorized" gives "NETWORK", the
  // reverse order gives "ERROR". Failures without any message must give a code too, rather than
  // throw.
  it.each([
    ['a lost connection', error('Network Error', 'Unauthorized'), 'NETWORK'],
    ['a refusal before a network error', error('Unauthorized', 'Network Error'), 'ERROR'],
    ['an empty list of errors', error(), 'ERROR'],
    ['an exception', new Error('Nobody is signed in'), 'ERROR'],
    ['a rejection without a reason', undefined, 'ERROR'],
  ])('returns an error code for %s', async (_, failure, code) => {
    send.mockRejectedValue(failure);
    expect(await valuesOf(api.runQuery('query', {}, 'getCity'))).toEqual([code]);
    expect(await valuesOf(api.runMutation('mutation', {}, 'createCity'))).toEqual([code]);
  });

  it.each([
    { rootField: 'getTicket', guest: false, code: 'FOREIGN' },
    // The refused guest may be the owner of the ticket, who is signed out.
    { rootField: 'getTicket', guest: true, code: 'ERROR' },
    // Only the queries in `sentToOne` can return "FOREIGN".
    { rootField: 'getUser', guest: false, code: 'ERROR' },
    { rootField: 'updateTicket', guest: false, code: 'ERROR' },
    { rootField: 'listMessages', guest: false, code: 'ERROR' },
  ])('returns $code when $rootField is refused (guest: $guest)', async ({ rootField, guest, code }) => {
    // The refusal is recognized by the start of its first message, "Not Authorized". No user is
    // stored in this test, so the rule about ids that begin with the user's id can't turn the
    // answer into null.
    send.mockRejectedValue(error(`Not Authorized to access ${rootField} on type Query`));
    expect(await valuesOf(api.runQuery('query', {}, rootField, guest))).toEqual([code]);
  });

  it.each([
    { rootField: 'getUserEvent', id: 'ann#disco', answer: null },
    { rootField: 'getConvoLink', id: 'ann-p-bar', answer: null },
    { rootField: 'getLoyaltyCard', id: 'ben#bar', answer: 'FOREIGN' },
    { rootField: 'getPlaceCollection', id: 'a-list', answer: 'ERROR' },
    // If a refused `getUser` returned null, the app would assume that the user has no record yet, and start the
    // onboarding again.
    { rootField: 'getUser', id: 'ann', answer: 'ERROR' },
  ])('returns $answer when Ann is refused $rootField of "$id"', async ({ rootField, id, answer }) => {
    // The refused id is compared with this one. "ann#disco" begins with "ann", so null wins even
    // though `getUserEvent` could also return "FOREIGN". "ben#bar" doesn't, which leaves
    // "FOREIGN", and "a-list" belongs to a query that can't return that.
    TestBed.inject(StoreService).setObject('currentUser', { id: 'ann' });
    send.mockRejectedValue(error(`Not Authorized to access ${rootField} on type Query`));
    expect(await valuesOf(api.runQuery('query', { id }, rootField))).toEqual([answer]);
  });

  // The two methods ignore each other's flag position, so a flag in the wrong place silently signs
  // the request with the user's token. The streams need no subscriber here, since requests are
  // sent on calling.
  it('takes the guest flag as the fourth argument of runQuery and the fifth of runMutation', () => {
    send.mockResolvedValue({ data: {} });
    api.runQuery('', {}, '', true);
    api.runQuery('', {}, '', undefined, true);
    api.runMutation('', {}, '', true);
    api.runMutation('', {}, '', undefined, true);
    expect(send.mock.calls.map(([, , mode]) => mode)).toEqual([
      'AWS_IAM',
      'AMAZON_COGNITO_USER_POOLS',
      'AMAZON_COGNITO_USER_POOLS',
      'AWS_IAM',
    ]);
  });

  it.each([
    { name: 'a guest', signedIn: false, signer: undefined, mode: 'AWS_IAM' },
    { name: 'a signed-in user', signedIn: true, signer: undefined, mode: 'AMAZON_COGNITO_USER_POOLS' },
    { name: 'a user’s request that is sent as a guest', signedIn: true, signer: 'guest', mode: 'AWS_IAM' },
    { name: 'a request that needs a user', signedIn: false, signer: 'user', mode: 'AMAZON_COGNITO_USER_POOLS' },
  ] as const)('uses $mode for $name', async ({ signedIn, signer, mode }) => {
    send.mockResolvedValue({ data: { getCity: { id: 'a' } } });
    TestBed.inject(StoreService).setKey('authenticated', signedIn);
    // The base class calls `inject` in its field initializers, which fails outside an injection
    // context when the object is made with `new`.
    const answer = TestBed.runInInjectionContext(() => new CityReader()).read(signer);
    expect(send.mock.lastCall?.[2]).toBe(mode);
    expect(await answer).toEqual({ id: 'a' });
  });

  // After a lost response the record may exist, so even a refused retry is followed by a read. If
  // that read fails, the answer is "NETWORK", as the outcome is still open; if it finds nothing,
  // "ERROR".
  describe('createOnce', () => {
    const creation = 'mutation CreateVisit($input: X!) { createVisit(input: $input) { id place { title } } }';
    // `userId` lets the service check who owns an existing record, and the status "ACTIVE" lets it
    // reactivate one that is "INACTIVE".
    const input = { id: 'a', userId: 'ann', status: 'ACTIVE' };
    const own = { ...input, place: { title: 'Bar' } };
    const [lost, exists, refused] = ['Network Error', 'The conditional request failed', 'Not allowed'];

    /**
     * The name of the case, the expected requests with their outcomes (a record, null, or an error message), and the
     * result.
     */
    it.each<[string, [string, unknown][], unknown]>([
      ['returns the created record', [['createVisit', own]], own],
      ['returns "ERROR" if the creation is refused', [['createVisit', refused]], 'ERROR'],
      [
        'retries after a lost response, and reads the record that exists by then',
        [
          ['createVisit', lost],
          ['createVisit', exists],
          ['getVisit', own],
        ],
        own,
      ],
      [
        'retries after a lost request',
        [
          ['createVisit', lost],
          ['createVisit', own],
        ],
        own,
      ],
      [
        'reads the record after two lost responses',
        [
          ['createVisit', lost],
          ['createVisit', lost],
          ['getVisit', own],
        ],
        own,
      ],
      [
        'returns "NETWORK" while offline',
        [
          ['createVisit', lost],
          ['createVisit', lost],
          ['getVisit', lost],
        ],
        'NETWORK',
      ],
      [
        'returns "NETWORK" if the record may exist but cannot be read',
        [
          ['createVisit', lost],
          ['createVisit', lost],
          ['getVisit', refused],
        ],
        'NETWORK',
      ],
      [
        'returns "ERROR" if the retry is refused and the record is never found',
        [
          ['createVisit', lost],
          ['createVisit', refused],
          ['getVisit', null],
          ['getVisit', null],
          ['getVisit', null],
        ],
        'ERROR',
      ],
      [
        'returns a record that already exists',
        [
          ['createVisit', exists],
          ['getVisit', own],
        ],
        own,
      ],
      [
        'returns "ERROR" if the existing record belongs to another user',
        [
          ['createVisit', exists],
          ['getVisit', { ...own, userId: 'ben' }],
        ],
        'ERROR',
      ],
      [
        'reactivates a record that the user had removed',
        [
          ['createVisit', exists],
          ['getVisit', { ...own, status: 'INACTIVE' }],
          ['updateVisit', { id: 'a' }],
        ],
        own,
      ],
    ])('%s', async (_, exchange, answer) => {
      // The clock must be faked before the call, so that the wait of 1000 ms before a retry takes
      // no real time.
      vi.useFakeTimers();
      for (const [field, outcome] of exchange) {
        // A string stands for a rejection; a record or null becomes the data of the expected root
        // field.
        if (typeof outcome === 'string') send.mockRejectedValueOnce(error(outcome));
        else send.mockResolvedValueOnce({ data: { [field]: outcome } });
      }
      // Not awaited yet: the promise may depend on timers that only run in the next step.
      const created = api.createOnce(creation, input);
      await vi.runAllTimersAsync();
      // Restored before the assertions, so that a failing one doesn't leave the fake clock to
      // later tests.
      vi.useRealTimers();
      expect(await created).toEqual(answer);
      // Takes the root field from each document, such as "getVisit" from "{ getVisit(id: $id)".
      // Comparing the whole list also catches requests that are extra, missing or out of order.
      const fields = send.mock.calls.map(([document]) => /{ (\w+)\(/.exec(document as string)![1]);
      expect(fields).toEqual(exchange.map(([field]) => field));
    });

    it('reads the same fields of an existing record as the creation returns', async () => {
      send.mockRejectedValueOnce(error(exists)).mockResolvedValue({ data: { getVisit: own } });
      await api.createOnce(creation, input);
      // `userId` and `status` are read because the input has values for them; `author` has none
      // and is left out. The double spaces surround the selection copied from the creation, and
      // the comparison is exact.
      expect(send.mock.lastCall!.slice(0, 2)).toEqual([
        'query ReadCreated($id: ID!) { getVisit(id: $id) { userId status  id place { title }  } }',
        { id: 'a' },
      ]);
    });
  });
});
