/*
 * Tests how `addUserTickets` changes the ticket lists, with the real store and a backend that
 * never answers. What the lists contain afterwards therefore comes from the given tickets and from
 * earlier lists, not from a response. The tests look at the store and at the copy on the device,
 * and some also count the requests.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { Ticket } from 'app/api/models/ticket';
import { preferences } from 'app/core/device/preferences';
import { StoreService } from 'app/core/store/store.service';
import { firstValueFrom } from 'rxjs';
import { UserService } from '../user.service';
import type { TicketListName } from './own-tickets';

const jazz = { id: 'jazz', type: 'DEFAULT', startDate: '2099-05-22T20:00' } as const;
const ticket = (id: string, more: Ticket = {}): Ticket => ({
  id,
  userId: 'ann',
  eventId: 'jazz',
  event: jazz,
  ...more,
});

describe('new tickets', () => {
  const send = vi.fn();
  let store: StoreService;
  let users: UserService;

  // Undefined means that the device has no such list, an empty array that it has one without
  // tickets. The test of the event lists relies on this difference.
  async function saved(name: TicketListName): Promise<(string | undefined)[] | undefined> {
    const page = await firstValueFrom(store.getDataFromLocalDb(name, 'list'));
    return page?.items.map(({ id }) => id);
  }

  beforeEach(() => {
    // Offline: no request gets a response.
    send.mockReset().mockReturnValue(new Promise(() => undefined));
    TestBed.configureTestingModule({ providers: [{ provide: GraphqlClient, useValue: { send } }] });
    store = TestBed.inject(StoreService);
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: 'ann' });
    users = TestBed.inject(UserService);
  });
  afterEach(() => preferences.clear());

  it.each<{ list: string; before: () => void; kept: string[] }>([
    { list: 'there is no list yet', before: () => undefined, kept: [] },
    {
      list: 'the list is loaded',
      before: () => store.setList('userTickets', { items: [ticket('old')], nextToken: null }),
      kept: ['old'],
    },
    {
      list: 'the list is only saved on the device',
      before: () => store.setStoreData('userTickets', { items: [ticket('old')], nextToken: null }),
      kept: ['old'],
    },
  ])('are saved on the device at once, with one request, if $list', async ({ before, kept }) => {
    before();
    const used = ticket('used', { ticketActivasted: '2026-05-15T20:00' });
    await users.addUserTickets([ticket('a'), ticket('b'), used]);
    // The copy on the device may be written after `addUserTickets` returns, so poll for it. Each
    // new ticket goes to the front: with "old" in the list, the result is b, a, old. The used
    // ticket is left out.
    await vi.waitFor(async () => expect(await saved('userTickets')).toEqual(['b', 'a', ...kept]));
    expect(store.getList('userTickets')!.items).toHaveLength(2 + kept.length);
    expect(send).toHaveBeenCalledTimes(1);
  });

  it('are added to the list of their event, if the device has one', async () => {
    store.setStoreData('userTickets-jazz', { items: [], nextToken: null });
    // The device has a list for "jazz" but none for "quiz". Adding ticket b must not create one,
    // so that list stays undefined.
    await users.addUserTickets([ticket('a'), ticket('b', { event: { ...jazz, id: 'quiz' } })]);
    expect([await saved('userTickets-jazz'), await saved('userTickets-quiz')]).toEqual([['a'], undefined]);
    expect(send).toHaveBeenCalledTimes(1);
  });

  it('are dropped if another user signs in meanwhile', async () => {
    // Don't await this yet: the user has to change while the tickets are being added. The ticket
    // names no owner, so its own data can't show that it isn't Ben's.
    const adding = users.addUserTickets([ticket('a', { userId: null })]);
    store.setObject('currentUser', { id: 'ben' });
    await adding;
    expect(store.getList('userTickets')).toBeNull();
  });
});
