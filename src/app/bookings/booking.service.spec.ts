/*
 * Tests BookingService.createBooking from a form's wish to the final result, including what
 * happens in the background afterwards. A fake GraphqlClient stands between the service and the
 * variables of a test: `now` is the venue, `stored` the booking, `others` the user's list and
 * `troubles` the failures to come. The local write() passes the wish through nextTry and keeps the
 * outcome in `wanted`, so a second write() in the same test is a further try of the same form.
 * Time is faked, which lets the tests measure timeouts exactly.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { waitFor } from 'app/api/retries';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService, type ToastOptions } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { BookingService } from './booking.service';
import { type WantedBooking, nextTry } from './form/wanted-booking';
import { submissionOf } from './new-booking';
import { UnsettledTablesService } from './tables/unsettled-tables.service';

const venue: Entity = { id: 'bar', title: 'Bar', publisherId: 'pub', publisher: { cognitoUsername: 'barkeeper' } };
const start = new Date(2026, 5, 5, 19);
const hour = 3600_000;
const apology = 'Something went wrong whilst attempting to make a booking request. Please try again shortly.';

/**
 * `late` is no real message: the fake waits when it meets it, and then fails with the text of a
 * lost connection.
 */
const [lost, refused, late] = ['Network Error', 'Not allowed', 'No answer yet'];
const times = (count: number, field: string) => Array.from({ length: count }, (): [string, string] => [field, lost]);

describe('BookingService', () => {
  const checkOnline = vi.fn<() => Promise<boolean>>();
  const showToast = vi.fn<(message: string, options: ToastOptions) => void>();
  const clearToast = vi.fn();
  const presentYesNoAlert = vi.fn<(header: string, message: string) => Promise<boolean>>();
  /** The next requests that fail: their root field and the message of the failure. */
  let troubles: [field: string, message: string][];
  let creations: number;
  let stored: Bookings | null;
  /** The user's other bookings at the venue. */
  let others: Bookings[];
  // What the user wants to book, carried from one write() to the next. It has no id at first;
  // nextTry supplies it.
  let wanted: WantedBooking;
  /** The venue as the backend returns it when the form is sent; null if it was deleted. */
  let now: Entity | null;
  let store: StoreService;
  let writer: BookingService;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    checkOnline.mockResolvedValue(true);
    [troubles, creations, stored, others, now] = [[], 0, null, [], venue];
    wanted = { notes: ' ', type: { title: 'Tasting' } };
    // Four days before the visit, so that the booking lies in the future. The fixed clock also
    // makes `createdAt` predictable.
    vi.setSystemTime(new Date(2026, 5, 1));
    const send = async (document: string, { input }: { input?: Bookings }) => {
      const [, field] = /{\s*(\w+)/.exec(document)!;
      const trouble = troubles.find(([name]) => name === field);
      const message = trouble?.[1] ?? (input && stored ? 'The conditional request failed' : '');
      troubles = troubles.filter((other) => other !== trouble);
      // Counts attempts, not successes: a creation that gets no answer for 30 seconds is counted
      // when it is sent.
      if (input) creations++;
      // Longer than the service is willing to wait. Unlike a lost creation, a late one stores
      // nothing, because the branch below is skipped.
      if (message === late) await waitFor(30_000);
      else if (input && message !== refused) stored ??= input;
      // The service must not see the test's own marker, so a late answer ends like any lost
      // connection.
      if (message) throw { errors: [{ message: message === late ? lost : message }] };
      const answers: Record<string, unknown> = { getEntity: now, listUserBookings: { items: others } };
      // A deleted venue is null in `answers`, and `??` would go on to the stored booking. The
      // check for getEntity keeps it null.
      return { data: { [field]: answers[field] ?? (field === 'getEntity' ? null : stored) } };
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: NetworkService, useValue: { checkOnline } },
        { provide: UsageService, useValue: { addVenueCount: () => undefined } },
        { provide: FeedbackService, useValue: { showToast, clearToast, presentYesNoAlert } },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setObject('currentUser', { id: 'ann', firstName: 'Ann', cognitoUsername: 'annie' });
    // One booking to begin with, so the length of the list tells whether another was added.
    store.setList('userBookings', { items: [{ id: 'other' }], nextToken: null });
    writer = TestBed.inject(BookingService);
  });

  afterEach(() => vi.useRealTimers());

  async function write() {
    // Has to name the same day and time as `start`, which goes into the submission separately.
    const next = nextTry(wanted, { people: 2, day: '2026-06-05', time: '19:00' });
    // Kept before the request is sent, so the id is still known to the test when the outcome is
    // unknown.
    wanted = next.wish;
    const result = writer.createBooking(venue, submissionOf(venue, start, next, 'HH:mm'));
    // Runs every timer to its end, even those that go on after the result is there. That is why
    // the tests can check what happens in the background.
    await vi.runAllTimersAsync();
    return result;
  }

  // Entries in `troubles` are used up one by one. One lost creation leads to a second, which the
  // fake turns down because the booking is stored, and the user still gets SUCCESS. With two lost
  // creations it depends on the look-ups: after three losses the booking is found, after four the
  // result is UNKNOWN.
  it.each([
    { name: 'creates the booking', code: 'SUCCESS', sent: 1 },
    {
      name: 'shows an error after a refusal',
      troubles: [['createBookings', refused]],
      code: 'ERROR',
      sent: 1,
      toast: apology,
    },
    {
      name: 'succeeds after a lost response',
      troubles: times(1, 'createBookings'),
      code: 'SUCCESS',
      sent: 2,
    },
    {
      name: 'finds the booking once online again',
      troubles: [...times(2, 'createBookings'), ...times(3, 'getBookings')],
      code: 'SUCCESS',
      sent: 2,
    },
    {
      name: 'reports an unknown outcome',
      troubles: [...times(2, 'createBookings'), ...times(4, 'getBookings')],
      code: 'UNKNOWN',
      sent: 2,
      toast:
        "We lost the connection and can't tell whether your booking was made. Please check your bookings before you try again.",
    },
    { name: 'sends nothing while offline', isOnline: false, code: 'ERROR', sent: 0 },
    {
      name: 'rejects a venue without an account',
      place: { id: 'bar' },
      code: 'ERROR',
      sent: 0,
      toast: apology,
    },
    { name: 'retries until the venue is loaded', troubles: times(2, 'getEntity'), code: 'SUCCESS', sent: 1 },
    {
      name: "sends nothing if the venue won't load",
      troubles: times(3, 'getEntity'),
      code: 'ERROR',
      sent: 0,
      toast: apology,
    },
  ])('$name', async ({ troubles: next = [], isOnline = true, place = venue, code, sent, toast }) => {
    troubles = next as typeof troubles;
    checkOnline.mockResolvedValue(isOnline);
    // The form keeps the complete venue, so `{ id: 'bar' }` is a venue whose account is missing
    // only when it is read again.
    now = place;
    const result = await write();
    // With an unknown outcome `data` is null although the fake has stored the booking.
    expect(result).toEqual({ code, data: code === 'SUCCESS' ? stored : null });
    // A booking with an unknown outcome is found later, in the background.
    expect(store.getList('userBookings')!.items).toHaveLength(stored ? 2 : 1);
    expect(creations).toBe(sent);
    // A case without a toast expects none at all. Being offline is such a case, in spite of its
    // ERROR.
    expect(showToast.mock.calls.map(([message]) => message)).toEqual(toast ? [toast] : []);
  });

  it('sends all details that the venue needs', async () => {
    const createdAt = Date.now();
    await write();
    const { id, dateTime, dateTimestamp, ...details } = stored!;
    // The booking bears the id from the wish, which is what lets a later try find it. `dateTime`
    // is compared as a moment, so its way of writing the UTC offset doesn't matter.
    expect([id, dateTimestamp, new Date(dateTime!)]).toEqual([wanted.id, start.getTime(), start]);
    // Covers all the remaining fields, so an additional one with a value makes the test fail.
    expect(details).toEqual({
      userId: 'ann',
      userName: 'Ann',
      entityId: 'bar',
      entityTitle: 'Bar',
      publisher: 'pub',
      owners: ['annie', 'barkeeper'],
      people: 2,
      notes: null,
      bookingType: 'Tasting',
      dateString: 'Friday 5th June 2026',
      timeString: '19:00',
      durationInMinutes: 90,
      tableId: 'na',
      status: 'PENDING',
      createdAt,
      updatedAt: createdAt,
    });
  });

  // The first two differ for the backend, which returns nothing or a venue marked as deleted, but
  // not for the caller. The limit of 1 is below the party of 2.
  it.each<[string, Entity | null]>([
    ['was deleted', null],
    ['is marked as deleted', { ...venue, status: 'DELETED' }],
    ['now takes bookings only by phone', { ...venue, config: { bookingConfig: { type: 'PHONE' } } }],
    ['now takes only smaller parties', { ...venue, maxBookingLimit: 1 }],
  ])('sends nothing to a venue that %s', async (_, changed) => {
    now = changed;
    const data = changed?.status === 'DELETED' ? null : changed;
    expect(await write()).toEqual({ code: 'CHANGED', data });
    expect(creations).toBe(0);
  });

  it('finds the booking of an earlier try, even if the venue was deleted since', async () => {
    // Both creations are lost on the way back, so the booking is stored, and the four failed
    // look-ups keep the user from learning it.
    troubles = [...times(2, 'createBookings'), ...times(4, 'getBookings')];
    expect(await write()).toMatchObject({ code: 'UNKNOWN' });
    now = null;
    // The list holds the earlier booking and a different one for the same time. The second must
    // not lead to a question, since no further booking is being made.
    others = [{ ...stored }, { id: 'another', dateTimestamp: start.getTime() }];
    expect(await write()).toMatchObject({ code: 'SUCCESS', data: stored });
    // Still the two creations of the first write: the second one found the booking and sent
    // nothing.
    expect([creations, presentYesNoAlert.mock.calls]).toEqual([2, []]);
    // The toast about the unknown outcome closes, so that it doesn't cover the confirmation.
    expect(clearToast).toHaveBeenCalledExactlyOnceWith(showToast.mock.lastCall![1].about);
  });

  // The venue is given up after 15 seconds, the value of `bookingTimeout`, when the fake's answer
  // is still 15 seconds away. A creation without an answer takes 30 seconds until the user is
  // told, and its outcome is unknown because it was sent.
  it.each([
    { field: 'getEntity', code: 'ERROR', seconds: 15, sent: 0 },
    { field: 'createBookings', code: 'UNKNOWN', seconds: 30, sent: 1 },
  ])('times out if $field gets no response, and sends nothing afterwards', async ({ field, code, seconds, sent }) => {
    troubles = [[field, late]];
    const begun = Date.now();
    let toldAt = 0;
    // Notes the fake clock's time when the user is told; write() itself returns later, after all
    // timers have run.
    showToast.mockImplementation(() => (toldAt = Date.now()));
    expect((await write()).code).toBe(code);
    // Checked when the late answer has come in too, so a creation started by it would show up in
    // the count.
    expect([toldAt - begun, creations, TestBed.inject(UnsettledTablesService).atForm]).toEqual([
      seconds * 1000,
      sent,
      undefined,
    ]);
    // The trouble is used up, and the late creation stored nothing. The further try thus has to
    // create the booking, under the id of the wish.
    expect((await write()).data?.id).toBe(wanted.id);
  });

  it('starts again from the beginning if the earlier tries sent nothing', async () => {
    for (let tries = 0; tries < 2; tries++) {
      // Replaces the list instead of adding to it, so that entries left over from the first round
      // don't disturb the second. Look-ups fail as well, in case a further try asks for the
      // earlier booking.
      troubles = [...times(3, 'getEntity'), ...times(3, 'getBookings')];
      expect((await write()).code).toBe('ERROR');
    }
    // The app restarts before the user sends the booking again. The backend may respond with an error when asked for a
    // booking that doesn't exist.
    writer = TestBed.runInInjectionContext(() => new BookingService());
    // The new service has no memory of its own, but `wanted` still holds the id from before the
    // restart. The refusal must count as "no such booking" here, or the user could never get past
    // it.
    troubles = [['getBookings', 'Not Authorized to access getBookings on type Query']];
    expect((await write()).code).toBe('SUCCESS');
  });

  it("keeps the venue's answer if it was loaded before the response to the request", async () => {
    const client = TestBed.inject(GraphqlClient);
    // Has to be taken before the spy is set, or the spy would call itself without end.
    const send = client.send.bind(client);
    vi.spyOn(client, 'send').mockImplementation(async (...request) => {
      const response = await send(...request);
      // One millisecond newer than the present, so it is later than the booking that was just
      // sent.
      const answered: Bookings = { ...stored, status: 'ACTIVE', updatedAt: Date.now() + 1 };
      // Runs before the service receives the response. At the creation, the list therefore holds
      // the venue's answer first, and the PENDING booking arrives after it.
      if (stored) store.setList('userBookings', { items: [answered], nextToken: null });
      return response;
    });
    expect((await write()).data?.status).toBe('ACTIVE');
    // One entry means that the booking wasn't added a second time, and ACTIVE that the older state
    // didn't replace the answer.
    expect(store.getList('userBookings')!.items.map(({ status }) => status)).toEqual(['ACTIVE']);
  });

  it('creates a new booking after the venue has declined the first', async () => {
    await write();
    const { id } = stored!;
    // Both ways to learn about the booking now show the refusal: the look-up by id returns
    // `stored`, and the user's list returns `others`.
    stored = { ...stored, status: 'INACTIVE' };
    others = [stored];
    const result = write();
    // The first write made one creation. A second shows that the declined booking wasn't taken for
    // the result of this try.
    await vi.waitFor(() => expect(creations).toBe(2));
    expect((await result).data?.id).not.toBe(id);
  });

  it("waits at most a second for the user's other bookings", async () => {
    troubles = [['listUserBookings', late]];
    const begun = Date.now();
    expect((await write()).code).toBe('SUCCESS');
    // The list would take 30 seconds to fail. As `createdAt` is at most 1000 milliseconds after
    // the start, the booking didn't wait for it.
    expect(stored!.createdAt! - begun).toBeLessThanOrEqual(1000);
  });

  // The wanted visit is on 5 June at 19:00. Six hours later is 1:00 on 6 June, which is the same
  // night, so the user is asked. Eighteen hours earlier is 1:00 on 5 June and six hours earlier is
  // 13:00, which are other visits. A declined booking doesn't count even at the same time.
  it.each<[string, Bookings, boolean]>([
    ['at the same time', {}, true],
    ['in the same night', { dateTimestamp: start.getTime() + 6 * hour }, true],
    ['the night before', { dateTimestamp: start.getTime() - 18 * hour }, false],
    ['for lunch', { dateTimestamp: start.getTime() - 6 * hour }, false],
    ['declined', { status: 'INACTIVE' }, false],
  ])('asks only before a second booking for the same visit: the other one is %s', async (_, other, isAsked) => {
    others = [{ id: 'another', dateTimestamp: start.getTime(), status: 'PENDING', ...other }];
    // The user says no at the first try and yes at the second.
    presentYesNoAlert.mockResolvedValueOnce(false).mockResolvedValueOnce(true);
    expect((await write()).code).toBe(isAsked ? 'ERROR' : 'SUCCESS');
    if (!isAsked) return;
    // A no is the user's own choice: the code is ERROR, but nothing is sent and no message
    // appears.
    expect([creations, showToast.mock.calls]).toEqual([0, []]);
    expect((await write()).code).toBe('SUCCESS');
    // The message gives the time of the other booking, not of the wanted one, hence the two
    // alternatives for the two cases that get here.
    expect(presentYesNoAlert.mock.lastCall![1]).toMatch(
      /^You have a booking at Bar on (Friday 5 June, 7:00 pm|Saturday 6 June, 1:00 am)/,
    );
  });
});
