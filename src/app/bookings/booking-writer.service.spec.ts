/*
 * Tests what becomes of a booking when requests fail, the venue changes or the user tries again.
 * BookingWriterService runs with its real collaborators, apart from those replaced in beforeEach:
 * a fake GraphqlClient answers from `now` and `stored`, and fails as `troubles` tells it. A test
 * sets these variables, calls the local write(), which also runs the timers, and then checks the
 * result, the user's list, the toasts and `creations`.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { BookingWriterService } from './booking-writer.service';
import { submissionOf } from './new-booking';

const venue: Entity = { id: 'bar', title: 'Bar', publisherId: 'pub', publisher: { cognitoUsername: 'barkeeper' } };
/**
 * Months count from 0, so this is 5 June 2026 at 19:00. The blank notes are there to show that
 * they reach the venue as null.
 */
const form = { start: new Date(2026, 5, 5, 19), people: 2, notes: ' ', type: { title: 'Tasting' } };
const submission = submissionOf(venue, form, 'HH:mm');
const apology = { header: 'Oh', message: 'No booking' };

/**
 * The writer treats these two differently: after a lost connection it looks whether the booking
 * exists, while a refusal is final.
 */
const [lost, refused] = ['Network Error', 'Not allowed'];
const times = (count: number, field: string) => Array.from({ length: count }, (): [string, string] => [field, lost]);

describe('a booking', () => {
  const checkOnline = vi.fn<() => Promise<boolean>>();
  const showToast = vi.fn<(message: string) => void>();
  /** What goes wrong with the next requests: by their root field, the message of a failure. */
  let troubles: [field: string, message: string][];
  let creations: number;
  let stored: Bookings | null;
  /** The venue as it is when the form is sent. */
  let now: Entity | null;
  let store: StoreService;
  let writer: BookingWriterService;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    // Has to come after resetAllMocks, which drops the mock's answer. Without it checkOnline would
    // give undefined, and write would stop as if offline.
    checkOnline.mockResolvedValue(true);
    [troubles, creations, stored, now] = [[], 0, null, venue];
    const send = async (document: string, { input }: { input?: Bookings }) => {
      // The root field is the first word after an opening brace, such as "createBookings".
      const [, field] = /{\s*(\w+)/.exec(document)!;
      const trouble = troubles.find(([name]) => name === field);
      // A creation fails when a booking is stored already, whatever its id. This is worked out
      // before `stored` is set below, so the first creation doesn't fail because of itself.
      const message = trouble?.[1] ?? (input && stored ? 'The conditional request failed' : '');
      // Takes away just the one entry that was used: a field that is listed twice fails twice and
      // then works.
      troubles = troubles.filter((other) => other !== trouble);
      // Counted before anything can fail, so lost and refused creations are included.
      if (input) creations++;
      // A lost request has still reached the backend: the booking is stored although the sender
      // gets an error. Only a refusal leaves nothing behind.
      if (input && message !== refused) stored ??= input;
      if (message) throw { errors: [{ message }] };
      return { data: { [field]: field === 'getEntity' ? now : stored } };
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: NetworkService, useValue: { checkOnline } },
        { provide: UsageService, useValue: { addVenueCount: () => undefined } },
        { provide: FeedbackService, useValue: { showToast } },
      ],
    });
    store = TestBed.inject(StoreService);
    // The id has to be the booking's `userId`, or the writer wouldn't add the booking to the list.
    store.setObject('currentUser', { id: 'ann', firstName: 'Ann', cognitoUsername: 'annie' });
    store.setList('userBookings', { items: [{ id: 'other' }], nextToken: null });
    writer = TestBed.inject(BookingWriterService);
  });

  afterEach(() => vi.useRealTimers());

  async function write(place = venue, sent = submission) {
    // Not awaited yet, because the pauses between tries only end when the fake timers run.
    const result = writer.write(place, sent, 90, apology);
    await vi.runAllTimersAsync();
    return result;
  }

  // The number of losses decides the outcome. After two lost creations and three lost look-ups
  // another look-up still finds the booking; with a fourth loss nobody can tell, and the code is
  // UNKNOWN. A venue that is read at the third try is fine, but three losses end in an error
  // before anything is sent.
  it.each([
    { name: 'is written', code: 'SUCCESS', sent: 1 },
    { name: 'is refused', troubles: [['createBookings', refused]], code: 'ERROR', sent: 1, toast: 'No booking' },
    { name: 'is there though its answer got lost', troubles: times(1, 'createBookings'), code: 'SUCCESS', sent: 2 },
    {
      name: 'is found as soon as the connection is back',
      troubles: [...times(2, 'createBookings'), ...times(3, 'getBookings')],
      code: 'SUCCESS',
      sent: 2,
    },
    {
      name: 'may be there or not',
      troubles: [...times(2, 'createBookings'), ...times(4, 'getBookings')],
      code: 'UNKNOWN',
      sent: 2,
      toast:
        "We lost the connection and can't tell whether your booking was made. Please check your bookings before you try again.",
    },
    { name: 'waits for a connection', isOnline: false, code: 'ERROR', sent: 0 },
    { name: 'needs an account that sees it', place: { id: 'bar' }, code: 'ERROR', sent: 0, toast: 'No booking' },
    { name: 'waits for a venue that is read late', troubles: times(2, 'getEntity'), code: 'SUCCESS', sent: 1 },
    { name: "isn't sent unseen", troubles: times(3, 'getEntity'), code: 'ERROR', sent: 0, toast: 'No booking' },
  ])('$name', async ({ troubles: next = [], isOnline = true, place = venue, code, sent, toast }) => {
    troubles = next as typeof troubles;
    checkOnline.mockResolvedValue(isOnline);
    // Changes the backend's venue alone: write() still passes the complete one as the place of the
    // form.
    now = place;
    const result = await write();
    expect(result).toEqual({ code, data: code === 'SUCCESS' ? stored : null });
    // The list starts with one other booking, so 2 means that the new one was added once.
    expect(store.getList('userBookings')!.items).toHaveLength(code === 'SUCCESS' ? 2 : 1);
    expect(creations).toBe(sent);
    expect(showToast.mock.calls.map(([message]) => message)).toEqual(toast ? [toast] : []);
  });

  it('tells the venue all that it has to know', async () => {
    vi.setSystemTime(new Date(2026, 5, 1));
    const createdAt = Date.now();
    await write();
    const { id, dateTime, dateTimestamp, ...details } = stored!;
    expect([id?.length, dateTimestamp, new Date(dateTime!)]).toEqual([36, form.start.getTime(), form.start]);
    // The 90 minutes are the usual duration passed by write(), as this venue sets none of its own.
    // Without a table in the form, `tableId` is "na".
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
      confirmed: false,
      createdAt,
      updatedAt: createdAt,
    });
  });

  // The last venue takes one person at most, while the form asks for two.
  it.each<Entity | null>([
    null,
    { ...venue, status: 'DELETED' },
    { ...venue, config: { bookingConfig: { type: 'PHONE' } } },
    { ...venue, maxBookingLimit: 1 },
  ])("isn't sent to a venue that takes it no more: %j", async (changed) => {
    now = changed;
    // A deleted venue is reported as null, like one that isn't there; any other change comes back
    // with the venue as it is now.
    const data = changed?.status === 'DELETED' ? null : changed;
    expect(await write()).toEqual({ code: 'CHANGED', data });
    expect(creations).toBe(0);
  });

  it('is the same one when the user tries again, and a new one after that', async () => {
    // Leaves the outcome unknown, so the draft with its id is kept for the next try.
    troubles = [...times(2, 'createBookings'), ...times(4, 'getBookings')];
    await write();
    const first = stored!;
    stored = null;
    // The venue's id is part of what identifies a draft, so the same form for another venue gets a
    // new booking.
    now = { ...venue, id: 'pub' };
    await write(now);
    expect(stored!.id).not.toBe(first.id);
    [stored, now] = [first, venue];
    // The table isn't part of the draft's key. This therefore counts as a further try, which finds
    // the first booking and returns it without a creation.
    expect((await write(venue, { ...submission, tableId: 'corner' })).data).toEqual(first);
    // Two from the first write, one for the other venue and none for the last.
    expect(creations).toBe(3);

    // The success above has settled the draft, so the same form now stands for a new booking. The
    // store is emptied so that the fake accepts it.
    stored = null;
    expect((await write()).data!.id).not.toBe(first.id);
  });
});
