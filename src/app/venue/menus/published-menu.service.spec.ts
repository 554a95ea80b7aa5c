/*
 * Runs PublishedMenuService against a mocked GraphqlClient. The tests check which query a parent
 * type leads to, which auth mode goes with it, and what the caller gets if the record is missing
 * or the request fails.
 */
import { TestBed } from '@angular/core/testing';
import { AuthMode } from 'app/api/enums/api-constants';
import { GraphqlClient } from 'app/api/graphql-client';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { PublishedMenuService } from './published-menu.service';

describe('PublishedMenuService', () => {
  const send = vi.fn();
  const publisher = { currency: { symbol: 'R' } };
  let menus: PublishedMenuService;

  beforeEach(() => {
    // send is shared by all tests, so its calls and answers have to go before each one; the test
    // of the auth modes compares the full list of calls.
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
      ],
    });
    menus = TestBed.inject(PublishedMenuService);
  });

  it.each([
    ['a venue if no type is given', undefined, 'getEntity'],
    ['a venue', 'ENTITY', 'getEntity'],
    ['an event', 'EVENT-DEFAULT', 'getEvent'],
    ['a repeating event', 'EVENT-REPEAT', 'getRepeatEvent'],
  ])('reads the menu of %s', async (_, type, rootField) => {
    send.mockImplementation((document: string) => {
      // The answer is keyed and titled by the field found in the query, so the title shows which
      // query was sent. A query with none of these names makes the destructuring throw.
      const [asked] = /getEntity|getEvent|getRepeatEvent/.exec(document)!;
      return Promise.resolve({ data: { [asked]: { menu: { title: asked }, publisher } } });
    });
    expect(await menus.getMenu('7', type)).toEqual({ title: rootField, publisher });
  });

  it("reads the menu as a guest, or with the user's credentials after a sign-in", async () => {
    send.mockResolvedValue({ data: { getEntity: { publisher } } });
    await menus.getMenu('7');
    // Changed between two calls on the same service, so the auth mode has to be chosen at each
    // call, not when the service is created.
    TestBed.inject(StoreService).setKey('authenticated', true);
    await menus.getMenu('7');
    expect(send.mock.calls.map(([, , mode]) => mode as AuthMode)).toEqual([
      AuthMode.AWS_IAM,
      AuthMode.AMAZON_COGNITO_USER_POOLS,
    ]);
  });

  it("returns null if the record doesn't exist, and an empty menu after a failure", async () => {
    send.mockResolvedValueOnce({ data: { getEntity: null } });
    expect(await menus.getMenu('7')).toBeNull();
    // The rejection doesn't reach the caller: MenuPage gets an object without sections and can
    // still close itself with a message.
    send.mockRejectedValueOnce({ errors: [{ message: 'Network Error' }] });
    expect(await menus.getMenu('7')).toEqual({});
  });
});
