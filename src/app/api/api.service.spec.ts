import { TestBed } from '@angular/core/testing';
import { rollbar } from 'app/core/logging/rollbar';
import { StoreService } from 'app/core/store/store.service';
import { type Observable, lastValueFrom, toArray } from 'rxjs';
import { ApiService } from './api.service';
import { GraphqlClient } from './graphql-client';

class CityReader extends ApiService {
  read(signer?: 'guest' | 'user') {
    return this.ask('query', {}, 'getCity', signer);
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
  ])('answers %s as it is', async (_, reply, value) => {
    send.mockResolvedValue(reply);
    expect(await valuesOf(api.runQuery('query', {}, 'getCity'))).toEqual([value]);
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
});
