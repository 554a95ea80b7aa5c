/*
 * Tests how `CancellationService` deletes a booking or a table request, with the same tests run
 * once for each kind. Only the GraphQL client, the logger and the feedback service are replaced,
 * so the tests pass through the injected `StoreService` and check its list afterwards. Each test
 * fills `answers`, and the fake client looks up its response there.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { waitFor } from 'app/api/retries';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { CancellationService } from './cancellation.service';

describe.each([
  { list: 'userBookings', removal: 'deleteBookings', read: 'getBookings' },
  { list: 'userTables', removal: 'deleteTableBookingRequest', read: 'getTableBookingRequest' },
] as const)('CancellationService with $list', ({ list, removal, read }) => {
  // The service chooses the list and the mutation from the entry itself, so the table request
  // needs its `type`.
  const entry = { id: 'b', status: 'ACTIVE', ...(list === 'userTables' && { type: 'TABLE' }) } as const;
  const showToast = vi.fn();
  const clearToast = vi.fn();
  const presentYesNoAlert = vi.fn();
  /** The backend's responses, by root field. A string is the message of a failure. */
  let answers: Record<string, unknown>;

  beforeEach(() => {
    // The mocks are shared by all tests here. Without the reset, calls from one test would count
    // in the next.
    vi.resetAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    const send = async (document: string) => {
      // Takes the first word after the first brace: `mutation { deleteBookings(id: 1) { id } }`
      // gives `deleteBookings`.
      const [, operation] = /{\s*(\w+)/.exec(document)!;
      // An answer may be a promise, which lets a test delay the response.
      const answer = await answers[operation];
      if (typeof answer === 'string') throw { errors: [{ message: answer }] };
      return { data: { [operation]: answer } };
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: FeedbackService, useValue: { presentYesNoAlert, showToast, clearToast } },
      ],
    });
  });

  it.each([true, false])('deletes an entry only if the user confirms: %s', async (isSure) => {
    answers = { [removal]: { id: 'b' } };
    presentYesNoAlert.mockResolvedValue(isSure);
    const store = TestBed.inject(StoreService);
    store.setList(list, { items: [entry], nextToken: null });
    expect(await TestBed.inject(CancellationService).cancelBooking(entry)).toBe(isSure);
    expect(store.getList(list)!.items).toHaveLength(isSure ? 0 : 1);
  });

  const lost = 'Network Error';
  const refused = 'Not Authorized to access it';

  // `answer` is the response to the deletion, `record` the one to the lookup that follows a
  // failure. If both are lost, nobody knows whether the entry still exists, so it stays in the
  // list.
  it.each([
    { name: 'deletes the entry', answer: { id: 'b' }, isDeleted: true },
    { name: 'succeeds if only the response is lost', answer: lost, record: null, isDeleted: true },
    { name: 'succeeds if the entry was deleted before', answer: 'Refused', record: null, isDeleted: true },
    {
      name: 'succeeds if the lookup is refused',
      answer: lost,
      record: refused,
      isDeleted: true,
    },
    { name: 'keeps the entry if it still exists', answer: lost, record: { id: 'b' }, isDeleted: false },
    { name: 'keeps an entry with unknown outcome', answer: lost, record: lost, isDeleted: false },
  ])('$name', async ({ answer, record, isDeleted }) => {
    answers = { [removal]: answer, [read]: record };
    const store = TestBed.inject(StoreService);
    // The second entry, `a`, shows that nothing but the deleted one disappears.
    store.setList(list, { items: [{ id: 'a' }, { id: 'b' }], nextToken: null });

    expect(await TestBed.inject(CancellationService).deleteBooking(entry)).toBe(isDeleted);
    expect(store.getList(list)!.items.map(({ id }) => id)).toEqual(isDeleted ? ['a'] : ['a', 'b']);
    expect(showToast).toHaveBeenCalledTimes(isDeleted ? 0 : 1);
  });

  it('times out, but still removes the entry once it is deleted', async () => {
    vi.useFakeTimers();
    // The fake timers must be on before this line, since the 20 seconds start here.
    answers = { [removal]: waitFor(20_000).then(() => entry) };
    const store = TestBed.inject(StoreService);
    store.setList(list, { items: [entry], nextToken: null });
    // Not awaited yet: the promise can settle only once the timers below advance.
    const deletion = TestBed.inject(CancellationService).deleteBooking(entry);
    await vi.advanceTimersByTimeAsync(15_000);
    expect(await deletion).toBe(false);
    // The timeout doesn't stop the deletion. Its response arrives at 15 + 5 = 20 seconds, and the
    // entry is removed then.
    await vi.advanceTimersByTimeAsync(5000);
    vi.useRealTimers();
    expect(store.getList(list)!.items).toEqual([]);
    // The failure toast must be cleared under the same `about` that it was shown with.
    const [, { about }] = showToast.mock.lastCall as [string, { about: string }];
    expect(clearToast).toHaveBeenCalledExactlyOnceWith(about);
  });
});
