import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { StoreService } from 'app/core/store/store.service';
import { TableService } from './table.service';

describe('requests for tables', () => {
  const send = vi.fn<(document: string, variables: { id: string; userId: string }) => Promise<unknown>>();
  const failure = { errors: [{ message: 'Network Error' }] };
  let tables: TableService;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [{ provide: GraphqlClient, useValue: { send } }],
    });
    tables = TestBed.inject(TableService);
  });

  it.each([
    { name: 'come in the order of their ids', ids: ['slow', 'quick'], found: ['slow', 'quick'] },
    { name: 'come without those that are gone', ids: ['slow', 'gone', 'quick'], found: ['slow', 'quick'] },
    { name: 'are none when one fails', ids: ['slow', 'broken', 'quick'], found: [] },
    { name: 'are none without ids', ids: [], found: [] },
  ])('$name', async ({ ids, found }) => {
    send.mockImplementation(async (_document, { id }) => {
      if (id === 'slow') await new Promise((resolve) => setTimeout(resolve, 5));
      if (id === 'broken') throw failure;
      return { data: { getTableBookingRequest: id === 'gone' ? null : { id } } };
    });
    expect((await tables.getTables(ids)).map(({ id }) => id)).toEqual(found);
  });

  it('for an event are those of whoever is signed in by then', async () => {
    const store = TestBed.inject(StoreService);
    const answers: unknown[] = [];
    let answer = (): void => undefined;
    const slow = new Promise<void>((resolve) => (answer = resolve));
    send.mockImplementation(async (_document, { userId }) => {
      if (userId === 'ann') await slow;
      if (userId === 'cleo') throw failure;
      return { data: { tableRequestsByUserEvent: { items: [{ id: `of ${userId}` }] } } };
    });
    tables.getUserTables('disco').subscribe((requests) => answers.push(requests));
    store.setObject('currentUser', { id: 'ann' });
    store.setObject('currentUser', { id: 'ben' });
    // The record is read again while they are on their way.
    store.setObject('currentUser', { id: 'ben', blocked: true });
    await vi.waitFor(() => expect(answers).toEqual([[{ id: 'of ben' }]]));
    expect(send).toHaveBeenCalledTimes(2);
    answer();
    store.setObject('currentUser', { id: 'cleo' });
    await vi.waitFor(() => expect(answers).toEqual([[{ id: 'of ben' }], undefined]));
  });
});
