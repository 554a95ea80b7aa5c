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

describe('tickets that were found', () => {
  const send = vi.fn();
  let store: StoreService;
  let users: UserService;

  async function saved(name: TicketListName): Promise<(string | undefined)[] | undefined> {
    const page = await firstValueFrom(store.getDataFromLocalDb(name, 'list'));
    return page?.items.map(({ id }) => id);
  }

  beforeEach(() => {
    // The line is gone: no answer comes.
    send.mockReset().mockReturnValue(new Promise(() => undefined));
    TestBed.configureTestingModule({ providers: [{ provide: GraphqlClient, useValue: { send } }] });
    store = TestBed.inject(StoreService);
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: 'ann' });
    users = TestBed.inject(UserService);
  });
  afterEach(() => preferences.clear());

  it.each<{ list: string; before: () => void; kept: string[] }>([
    { list: 'first ones', before: () => undefined, kept: [] },
    {
      list: 'list that was read',
      before: () => store.setList('userTickets', { items: [ticket('old')], nextToken: null }),
      kept: ['old'],
    },
    {
      list: 'copy on the phone',
      before: () => store.setStoreData('userTickets', { items: [ticket('old')], nextToken: null }),
      kept: ['old'],
    },
  ])('join the $list on the phone at once, with one request', async ({ before, kept }) => {
    before();
    const used = ticket('used', { ticketActivasted: '2026-05-15T20:00' });
    await users.addUserTickets([ticket('a'), ticket('b'), used]);
    await vi.waitFor(async () => expect(await saved('userTickets')).toEqual(['b', 'a', ...kept]));
    expect(store.getList('userTickets')!.items).toHaveLength(2 + kept.length);
    expect(send).toHaveBeenCalledTimes(1);
  });

  it('join those of their event where the phone has a list of these', async () => {
    store.setStoreData('userTickets-jazz', { items: [], nextToken: null });
    await users.addUserTickets([ticket('a'), ticket('b', { event: { ...jazz, id: 'quiz' } })]);
    expect([await saved('userTickets-jazz'), await saved('userTickets-quiz')]).toEqual([['a'], undefined]);
    expect(send).toHaveBeenCalledTimes(1);
  });

  it('are nothing to the next user of the phone', async () => {
    const adding = users.addUserTickets([ticket('a', { userId: null })]);
    store.setObject('currentUser', { id: 'ben' });
    await adding;
    expect(store.getList('userTickets')).toBeNull();
  });
});
