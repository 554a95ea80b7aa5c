/*
 * Tests the two look-ups of UtilsService that need the network: the owner of an Instagram handle
 * and the location of the IP address. The handle check runs through the real SocialHandlesService
 * down to a fake GraphQL client, and the location through a stubbed `fetch`. A Map stands behind
 * the fake store, so a test can set the current user beforehand or read what was saved afterwards.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { StoreService } from '../store/store.service';
import { CalendarService } from './calendar.service';
import { FeedbackService } from './feedback.service';
import { LinksService } from './links.service';
import { PhoneService } from './phone.service';
import { ShareService } from './share.service';
import { UpdatePromptService } from './update-prompt.service';
import { UsageService } from './usage.service';
import { UtilsService } from './utils.service';

/**
 * UtilsService injects these when it is created, but the tests here don't call them, so empty
 * objects are enough. SocialHandlesService is left out because its real code is under test.
 */
const notAsked = [
  CalendarService,
  UsageService,
  FeedbackService,
  LinksService,
  PhoneService,
  ShareService,
  UpdatePromptService,
];

describe('UtilsService', () => {
  const send = vi.fn();
  const stored = new Map<string, unknown>();
  let utils: UtilsService;

  beforeEach(() => {
    vi.spyOn(console, 'error').mockReturnValue();
    stored.clear();
    const store = {
      // A missing entry gives null, so without a current user the id to compare with is undefined.
      getObject: (name: string) => stored.get(name) ?? null,
      setObject: (name: string, value: unknown) => stored.set(name, value),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: StoreService, useValue: store },
        ...notAsked.map((service) => ({ provide: service, useValue: {} })),
      ],
    });
    utils = TestBed.inject(UtilsService);
  });

  afterEach(() => vi.unstubAllGlobals());

  const found = (...ids: string[]) => ({ data: { searchElasticInstagrams: { items: ids.map((id) => ({ id })) } } });

  it.each([
    ['no user has it', found(), 'ann', false],
    ['the user has it', found('ann'), 'ann', false],
    ['another user has it', found('ben'), 'ann', true],
    ['a user has it, and the current user is unknown', found('ben'), null, true],
    ['the request fails', null, 'ann', false],
  ])('checks whether an Instagram handle is taken: %s', async (_, reply, user, isTaken) => {
    // A null reply stands for a failed request: the client's promise rejects.
    send.mockImplementation(async () => reply ?? Promise.reject({ errors: [{ message: 'Unauthorized' }] }));
    if (user) stored.set('currentUser', { id: user });
    expect(await utils.checkIfInstagramHandleUnavailable('anns.evenings')).toBe(isTaken);
  });

  it('saves the location of the IP address in the store, unless told not to', async () => {
    vi.stubGlobal(
      'fetch',
      async () => new Response('callback({"city":"Cape Town","latitude":-33.9,"longitude":18.4});'),
    );
    expect(await utils.getUserLocation(true)).toMatchObject({ city: 'Cape Town' });
    // With `noStore` the location is returned, but the Map stays empty.
    expect([...stored]).toEqual([]);
    await utils.getUserLocation();
    // The response has no country, so no `userCountry` is saved.
    expect(Object.fromEntries(stored)).toEqual({ userCity: 'Cape Town', userLocation: { lat: -33.9, lon: 18.4 } });
  });

  it('returns no location while offline', async () => {
    // The rejection must not reach the caller, who gets null instead.
    vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
    expect(await utils.getUserLocation()).toBeNull();
  });
});
