import { TestBed } from '@angular/core/testing';
import { rollbar } from 'app/core/logging/rollbar';
import { StoreService } from 'app/core/store/store.service';
import { type Observable, lastValueFrom, toArray } from 'rxjs';
import { ApiService } from './api.service';
import { GraphqlClient } from './graphql-client';

class CityReader extends ApiService {
  read(signer?: 'guest' | 'user') {
    return this.ask('query { getCity }', {}, signer);
  }
}

const error = (...messages: string[]) => ({ errors: messages.map((message) => ({ message })) });
const valuesOf = (stream: Observable<unknown>) => lastValueFrom(stream.pipe(toArray()));

describe('ApiService', () => {
  const send = vi.fn();
  let api: ApiService;

  beforeEach(() => {
    send.mockReset();
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: rollbar, useValue: {} },
      ],
    });
    api = TestBed.inject(ApiService);
  });

  it('sends at the call, once, and gives every subscriber the one result', async () => {
    send.mockResolvedValue({ data: { getCity: { id: 'a' } } });
    const result = api.runQuery('query', { id: 'a' }, 'getCity');
    expect(send).toHaveBeenCalledTimes(1);
    expect([await valuesOf(result), await valuesOf(result)]).toEqual([[{ id: 'a' }], [{ id: 'a' }]]);
    expect(send).toHaveBeenCalledTimes(1);
  });

  it.each([
    ['a record that does not exist', { data: { getCity: null } }, null],
    ['a root field that the document lacks', { data: {} }, undefined],
    ['a list that is none', { data: { getCity: { items: null } } }, { items: null }],
  ])('answers %s as it is', async (_, reply, value) => {
    send.mockResolvedValue(reply);
    expect(await valuesOf(api.runQuery('query', {}, 'getCity'))).toEqual([value]);
  });

  it('makes the lists in broken records whole, so that the others can be shown', async () => {
    const broken = { id: 'a', categories: ['Jazz', null], tickets: { items: null }, venue: null };
    send.mockResolvedValue({ data: { listEvents: { items: [broken, null], nextToken: null } } });
    const whole = { id: 'a', categories: ['Jazz'], tickets: { items: [] }, venue: null };
    const page = { items: [whole], nextToken: null };
    expect(await valuesOf(api.runQuery('query', {}, 'listEvents'))).toEqual([page]);
  });

  it.each([
    ['a lost connection', error('Network Error', 'Unauthorized'), 'NETWORK'],
    ['another first error', error('Unauthorized', 'Network Error'), 'ERROR'],
    ['an empty list of errors', error(), 'ERROR'],
    ['a failure without a list', new Error('Nobody is signed in'), 'ERROR'],
    ['a failure that is nothing', undefined, 'ERROR'],
  ])('turns %s into a result code', async (_, failure, code) => {
    send.mockRejectedValue(failure);
    expect(await valuesOf(api.runQuery('query', {}, 'getCity'))).toEqual([code]);
    expect(await valuesOf(api.runMutation('mutation', {}, 'createCity'))).toEqual([code]);
  });

  it.each([
    { rootField: 'getTicket', guest: false, code: 'FOREIGN' },
    // Who may only have to sign in.
    { rootField: 'getTicket', guest: true, code: 'ERROR' },
    // Nobody has sent these.
    { rootField: 'getUser', guest: false, code: 'ERROR' },
    { rootField: 'updateTicket', guest: false, code: 'ERROR' },
    { rootField: 'listMessages', guest: false, code: 'ERROR' },
  ])('a refused $rootField (guest: $guest) counts as $code', async ({ rootField, guest, code }) => {
    send.mockRejectedValue(error(`Not Authorized to access ${rootField} on type Query`));
    expect(await valuesOf(api.runQuery('query', {}, rootField, guest))).toEqual([code]);
  });

  it.each([
    { rootField: 'getUserEvent', id: 'ann#disco', answer: null },
    { rootField: 'getConvoLink', id: 'ann-p-bar', answer: null },
    { rootField: 'getLoyaltyCard', id: 'ben#bar', answer: 'FOREIGN' },
    { rootField: 'getPlaceCollection', id: 'a-list', answer: 'ERROR' },
    // Nothing would mean that Ann has no record yet, and she would be led through the first steps again.
    { rootField: 'getUser', id: 'ann', answer: 'ERROR' },
  ])('a refused $rootField of "$id" is $answer for Ann', async ({ rootField, id, answer }) => {
    TestBed.inject(StoreService).setObject('currentUser', { id: 'ann' });
    send.mockRejectedValue(error(`Not Authorized to access ${rootField} on type Query`));
    expect(await valuesOf(api.runQuery('query', { id }, rootField))).toEqual([answer]);
  });

  it('takes the guest flag fourth for queries and fifth for mutations', () => {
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
    { signedIn: false, signer: undefined, mode: 'AWS_IAM' },
    { signedIn: true, signer: undefined, mode: 'AMAZON_COGNITO_USER_POOLS' },
    { signedIn: true, signer: 'guest', mode: 'AWS_IAM' },
    { signedIn: false, signer: 'user', mode: 'AMAZON_COGNITO_USER_POOLS' },
  ] as const)('signs for $signer with $mode, signed in: $signedIn', async ({ signedIn, signer, mode }) => {
    send.mockResolvedValue({ data: { getCity: { id: 'a' } } });
    TestBed.inject(StoreService).setKey('authenticated', signedIn);
    const answer = TestBed.runInInjectionContext(() => new CityReader()).read(signer);
    expect(send.mock.lastCall?.[2]).toBe(mode);
    expect(await answer).toEqual({ id: 'a' });
  });

  describe('creates a record once', () => {
    const creation = 'mutation CreateVisit($input: X!) { createVisit(input: $input) { id place { title } } }';
    const input = { id: 'a', userId: 'ann', status: 'ACTIVE' };
    const own = { ...input, place: { title: 'Bar' } };
    const [lost, exists, refused] = ['Network Error', 'The conditional request failed', 'Not allowed'];

    /** Each request with what comes of it: a record, nothing, or the message of a failure. */
    it.each<[string, [string, unknown][], unknown]>([
      ['saved', [['createVisit', own]], own],
      ['refused', [['createVisit', refused]], 'ERROR'],
      [
        'saved, but its answer got lost',
        [
          ['createVisit', lost],
          ['createVisit', exists],
          ['getVisit', own],
        ],
        own,
      ],
      [
        'lost on its way',
        [
          ['createVisit', lost],
          ['createVisit', own],
        ],
        own,
      ],
      [
        'saved, with both answers lost',
        [
          ['createVisit', lost],
          ['createVisit', lost],
          ['getVisit', own],
        ],
        own,
      ],
      [
        'sent without any connection',
        [
          ['createVisit', lost],
          ['createVisit', lost],
          ['getVisit', lost],
        ],
        'NETWORK',
      ],
      [
        'perhaps saved, but can not be read',
        [
          ['createVisit', lost],
          ['createVisit', lost],
          ['getVisit', refused],
        ],
        'NETWORK',
      ],
      [
        'refused after a try that could still have arrived',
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
        'there already',
        [
          ['createVisit', exists],
          ['getVisit', own],
        ],
        own,
      ],
      [
        'there already, of somebody else',
        [
          ['createVisit', exists],
          ['getVisit', { ...own, userId: 'ben' }],
        ],
        'ERROR',
      ],
      [
        'there already, but had been ended',
        [
          ['createVisit', exists],
          ['getVisit', { ...own, status: 'INACTIVE' }],
          ['updateVisit', { id: 'a' }],
        ],
        own,
      ],
    ])('that is %s', async (_, exchange, answer) => {
      vi.useFakeTimers();
      for (const [field, outcome] of exchange) {
        if (typeof outcome === 'string') send.mockRejectedValueOnce(error(outcome));
        else send.mockResolvedValueOnce({ data: { [field]: outcome } });
      }
      const created = api.createOnce(creation, input);
      await vi.runAllTimersAsync();
      vi.useRealTimers();
      expect(await created).toEqual(answer);
      const fields = send.mock.calls.map(([document]) => /{ (\w+)\(/.exec(document as string)![1]);
      expect(fields).toEqual(exchange.map(([field]) => field));
    });

    it('asks for what the creation would have answered', async () => {
      send.mockRejectedValueOnce(error(exists)).mockResolvedValue({ data: { getVisit: own } });
      await api.createOnce(creation, input);
      expect(send.mock.lastCall!.slice(0, 2)).toEqual([
        'query ReadCreated($id: ID!) { getVisit(id: $id) { userId status  id place { title }  } }',
        { id: 'a' },
      ]);
    });
  });
});
