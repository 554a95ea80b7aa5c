/*
 * Tests TableService with a fake GraphqlClient, whose send function answers by the id or user in
 * its variables, so that no request leaves the test. The first group checks how separate answers
 * become one list; the last test changes the signed-in user several times and collects what the
 * observable emits.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { StoreService } from 'app/core/store/store.service';
import { TableService } from './table.service';

describe('TableService', () => {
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
    { name: 'keeps the order of the ids', ids: ['slow', 'quick'], found: ['slow', 'quick'] },
    { name: 'leaves out deleted requests', ids: ['slow', 'gone', 'quick'], found: ['slow', 'quick'] },
    { name: 'returns none if one fails to load', ids: ['slow', 'broken', 'quick'], found: [] },
    { name: 'returns none without ids', ids: [], found: [] },
  ])('$name', async ({ ids, found }) => {
    send.mockImplementation(async (_document, { id }) => {
      // Answers 'slow' later than 'quick', so a list in order of arrival would come out reversed
      // and fail the first case.
      if (id === 'slow') await new Promise((resolve) => setTimeout(resolve, 5));
      if (id === 'broken') throw failure;
      return { data: { getTableBookingRequest: id === 'gone' ? null : { id } } };
    });
    expect((await tables.getTables(ids)).map(({ id }) => id)).toEqual(found);
  });

  it("returns the signed-in user's requests for an event, and reloads them for another user", async () => {
    const store = TestBed.inject(StoreService);
    const answers: unknown[] = [];
    let answer = (): void => undefined;
    // The executor runs at once, so answer already holds the resolve function before any request
    // is sent.
    const slow = new Promise<void>((resolve) => (answer = resolve));
    send.mockImplementation(async (_document, { userId }) => {
      if (userId === 'ann') await slow;
      if (userId === 'cleo') throw failure;
      return { data: { tableRequestsByUserEvent: { items: [{ id: `of ${userId}` }] } } };
    });
    tables.getUserTables('disco').subscribe((requests) => answers.push(requests));
    store.setObject('currentUser', { id: 'ann' });
    store.setObject('currentUser', { id: 'ben' });
    // The user's record is reloaded while the table requests are loading.
    store.setObject('currentUser', { id: 'ben', blocked: true });
    await vi.waitFor(() => expect(answers).toEqual([[{ id: 'of ben' }]]));
    // One request for ann and one for ben: the reloaded record has the same id and must not cause
    // a third.
    expect(send).toHaveBeenCalledTimes(2);
    // Ann's answer arrives only now, after ben has taken over, and must not reach the list of
    // answers.
    answer();
    store.setObject('currentUser', { id: 'cleo' });
    await vi.waitFor(() => expect(answers).toEqual([[{ id: 'of ben' }], undefined]));
  });
});
