/*
 * Runs `RemindersService` against a simulated backend and a simulated phone, and checks which
 * reminders are pending afterwards. Records in `backend` reach the user's collections through
 * `send`, and the resulting reminders end up in the map `pending`, which `shown` turns into short
 * texts such as `Jazz 28th 11:30`. A typical test changes `backend`, signs in or reads the
 * collections again, waits with `settled` and compares these texts. The service has to exist
 * before the sign-in, so `beforeEach` creates it after the phone's functions have been replaced.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { Bookings } from 'app/api/models/booking';
import type { UserEvent } from 'app/api/models/user-event';
import { ownBookings } from 'app/auth/collections/own-bookings';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { type LocalNotification, localNotifications } from 'app/core/device/local-notifications';
import { EventBusService } from 'app/core/event-bus.service';
import { setTexts, speak } from 'app/core/language/texts';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { ownEvents } from 'app/events/attendance/own-events';
import { type LocalNotificationExtra, reminderNumber } from 'app/shared/reminders/reminder';
import af from 'assets/i18n/af.json';
import { NEVER } from 'rxjs';
import { RemindersService } from './reminders.service';

/**
 * Serves both as the creation time of the records and as the time at which each test starts.
 * Without a zone, the text is read as local time, which is also what `shown` prints.
 */
const createdAt = new Date('2026-05-20T12:00').getTime();

/**
 * An event of the user `ann` that starts at 20:30. The tests expect its reminder at 11:30 on the
 * day before, so `2026-05-29` leads to `28th 11:30`.
 */
const going = (title: string, day: string, details: UserEvent = {}): UserEvent => ({
  id: `ann#${title}`,
  status: 'ACTIVE',
  createdAt,
  event: { id: title, type: 'DEFAULT', title, startDate: `${day}T20:30` },
  ...details,
});
/**
 * A booking for 19:00, with its reminder expected at 11:00 on the day before. Unlike the start of
 * an event, its time is a number in milliseconds.
 */
const booked = (entityTitle: string, day: string, details: Bookings = {}): Bookings => ({
  id: entityTitle,
  entityTitle,
  status: 'ACTIVE',
  createdAt,
  dateTimestamp: new Date(`${day}T19:00`).getTime(),
  ...details,
});

describe('RemindersService', () => {
  /** The phone's pending reminders, by their id. */
  let pending: Map<number, LocalNotification>;
  let backend: { bookings: Bookings[]; events: UserEvent[]; pageSize: number };
  let isOffline: boolean;
  /** The backend returns the first page at once, and all further pages only after this promise. */
  let furtherPages: Promise<void>;
  let collections: UserCollectionsService;
  let store: StoreService;

  // Answers the queries page by page; the token is the index of the next record as a text. With
  // two events and a page size of 1, the first answer carries the token `1`, and the second one
  // null, which ends the list.
  async function send(document: string, { nextToken }: { nextToken?: string | null }): Promise<object> {
    if (isOffline) throw { errors: [{ message: 'Network Error' }] };
    const from = Number(nextToken ?? 0);
    // `furtherPages` is set by one test only. Elsewhere it is undefined or already resolved, so
    // waiting for it doesn't block.
    if (from) await furtherPages;
    const page = <T>(records: T[]) => {
      const to = from + backend.pageSize;
      return { items: records.slice(from, to), nextToken: to < records.length ? `${to}` : null };
    };
    return document.includes('userEvents')
      ? { data: { getUser: { userEvents: page(backend.events) } } }
      : { data: { listUserBookings: page(backend.bookings) } };
  }

  // Gives the service 20 real milliseconds to finish work that no promise reports to the test.
  // This works because only `Date` is faked, not `setTimeout`.
  const settled = () => new Promise((resolve) => setTimeout(resolve, 20));
  /** Loads the user's bookings and events, and returns the phone's reminders in order of time. */
  async function afterReading(): Promise<string[]> {
    await Promise.all([collections.read(ownBookings), collections.read(ownEvents)]);
    await settled();
    return shown();
  }
  // Sorts by the full time but prints no month, so `30th` may belong to June. For a booking, the
  // venue is taken from the body, as in `booking at Salt is`; other reminders show their title.
  const shown = () =>
    [...pending.values()]
      .sort((one, other) => one.at.getTime() - other.at.getTime())
      .map(({ title, body, at }) => {
        const what = /booking at (.*) is/.exec(body)?.[1] ?? title;
        return `${what} ${at.getDate()}th ${at.toTimeString().slice(0, 5)}`;
      });
  // Puts a reminder on the phone that the service hasn't set in this test. It is stored under the
  // number that `reminderNumber` derives from the id, as the phone knows no text ids.
  function given(id: string, title: string, day: string, extra?: LocalNotificationExtra): void {
    const number = reminderNumber(id);
    pending.set(number, { id: number, title, body: title, at: new Date(`${day}T11:30`), extra });
  }

  // The table of time zones takes long to load the first time.
  beforeAll(zonesKnown);

  beforeEach(() => {
    // Faking the other timers as well would stop `settled` from ever resolving.
    vi.useFakeTimers({ now: createdAt, toFake: ['Date'] });
    vi.spyOn(console, 'error').mockReturnValue();
    pending = new Map();
    backend = { bookings: [], events: [], pageSize: 100 };
    isOffline = false;
    // Changes the shared object in place, so that the service uses these functions too. They look
    // up `pending` when they are called, and so find the new map of each test. Scheduling a number
    // again replaces the reminder, as the map has one entry per number.
    Object.assign(localNotifications, {
      schedule: async (reminder: LocalNotification) => !!pending.set(reminder.id, reminder),
      pending: async () => [...pending.values()],
      isPending: async (id: number) => pending.has(id),
      cancel: async (id: number) => pending.delete(id),
      shown$: NEVER,
      tapped$: NEVER,
    });
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: FeedbackService, useValue: {} },
        { provide: PermissionsService, useValue: { checkPermissions: async () => 'granted' } },
      ],
    });
    store = TestBed.inject(StoreService);
    collections = TestBed.inject(UserCollectionsService);
    TestBed.inject(RemindersService);
  });
  afterEach(() => vi.useRealTimers());

  const signIn = (id = 'ann') => {
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id });
  };

  it('sets reminders after a sign-in, and again after a sign-out has cleared them', async () => {
    backend.events = [going('Jazz', '2026-05-29')];
    // The booking with the status `PENDING` must not get a reminder, so only `Salt` appears below.
    backend.bookings = [booked('Salt', '2026-05-27'), booked('Asked', '2026-05-27', { status: 'PENDING' })];
    signIn();
    await settled();
    expect(shown()).toEqual(['Salt 26th 11:00', 'Jazz 28th 11:30']);
    // Stands for the sign-out. The backend's records stay the same, so the next reading has to
    // restore reminders even though no record has changed.
    pending.clear();
    expect(await afterReading()).toEqual(['Salt 26th 11:00', 'Jazz 28th 11:30']);
  });

  it('deletes the reminders of the last user when another one signs in', async () => {
    given('ann#Jazz', 'Jazz', '2026-05-28', { type: 'event', route: ['event', 'Jazz', 'DEFAULT'] });
    given('Salt', 'Salt', '2026-05-28', { type: 'booking' });
    // The backend has no records for `ben`, so both reminders left by the other user have to go.
    signIn('ben');
    expect(await afterReading()).toEqual([]);
  });

  it('moves and deletes a reminder when its event is moved, moved back and removed on another phone', async () => {
    signIn();
    // Today's date, the event's new date and the expected reminder. In the last case, today is the day before the
    // reminder.
    for (const [today, day, reminder] of [
      ['2026-05-20T12:00', '2026-05-29', 'Jazz 28th 11:30'],
      ['2026-05-21T12:00', '2026-05-31', 'Jazz 30th 11:30'],
      ['2026-05-27T12:00', '2026-05-29', 'Jazz 28th 11:30'],
    ]) {
      vi.setSystemTime(today);
      backend.events = [going('Jazz', day)];
      expect(await afterReading()).toEqual([reminder]);
    }
    backend.events = [];
    expect(await afterReading()).toEqual([]);
  });

  it('moves a reminder when the host has just moved the event', async () => {
    signIn();
    backend.events = [going('Jazz', '2026-05-29')];
    await afterReading();
    backend.events = [going('Jazz', '2026-05-30')];
    // Carries the id of the event, not the id `ann#Jazz` of the user's record. The test doesn't
    // read the collections itself, so this message alone has to lead to the new date.
    TestBed.inject(EventBusService).publish('event:changed', 'Jazz');
    await settled();
    expect(shown()).toEqual(['Jazz 29th 11:30']);
  });

  it('updates the reminders when the user adds or removes an event', async () => {
    signIn();
    backend.events = [going('Jazz', '2026-05-29')];
    await afterReading();
    // The backend doesn't learn of `Quiz`, so its reminder can only come from the change to the
    // collection.
    collections.add(ownEvents, going('Quiz', '2026-05-30'));
    await settled();
    expect(shown()).toEqual(['Jazz 28th 11:30', 'Quiz 29th 11:30']);
    collections.remove(ownEvents, { id: 'ann#Jazz' });
    await settled();
    expect(shown()).toEqual(['Quiz 29th 11:30']);
  });

  it('keeps reminders until the last page is loaded, even if the user adds an event meanwhile', async () => {
    const extra = { type: 'event', route: ['event', 'Far', 'DEFAULT'] };
    given('ann#Far', 'Far', '2026-06-10', extra);
    isOffline = true;
    signIn();
    await afterReading();
    // Nothing could be loaded, so the collection holds just this added event. If it counted as
    // complete, the reminder of `Far` would be deleted.
    collections.add(ownEvents, going('Jazz', '2026-05-29'));
    await settled();
    expect(shown()).toEqual(['Far 10th 11:30']);

    isOffline = false;
    let answer!: () => void;
    furtherPages = new Promise((resolve) => (answer = resolve));
    // With one event per page, `Far` is on the second page, which waits for `answer`. Reading ends
    // after the first page, and until the second one arrives the reminders must stay as they are.
    backend = { ...backend, pageSize: 1, events: [going('Jazz', '2026-05-29'), going('Far', '2026-06-11')] };
    expect(await afterReading()).toEqual(['Far 10th 11:30']);
    answer();
    await settled();
    expect(shown()).toEqual(['Jazz 28th 11:30', 'Far 10th 11:30']);
  });

  it('replaces the reminders of earlier versions, and keeps those about other things', async () => {
    const festival = ['event', 'Jazz', 'DEFAULT'];
    // This reminder has the bare id of the event instead of `ann#Jazz`. It must give way to the
    // one on the 28th, and the booking reminder without extra data must go too. The act and the
    // saved list stay, although the first shares the festival's route.
    given('Jazz', 'Jazz', '2026-05-24', { route: festival });
    given('act', 'Low Sun', '2026-05-25', { route: festival, params: { feature: 'timeline' } });
    given('list', 'Day out', '2026-05-26', { route: ['user-saved-places'], params: { id: 'list' } });
    given('Asked', '🗓 Zelk Booking Reminder', '2026-05-24');
    backend.events = [going('Jazz', '2026-05-29')];
    signIn();
    expect(await afterReading()).toEqual(['Low Sun 25th 11:30', 'Day out 26th 11:30', 'Jazz 28th 11:30']);
  });

  it('makes reminders open the user’s own event, also those that an earlier version has set', async () => {
    backend.events = [going('Jazz', '2026-05-29')];
    signIn();
    await afterReading();
    const [{ extra, ...reminder }] = pending.values();
    const route = ['event', 'Jazz', 'DEFAULT'];
    // Puts the reminder back under the same number with only its route changed. Time and text
    // still match, so the service has to notice the route as well.
    pending.set(reminder.id, { ...reminder, extra: { ...(extra as LocalNotificationExtra), route } });
    await afterReading();
    expect([...pending.values()]).toMatchObject([{ extra: { route: ['my-event', 'ann#Jazz'] } }]);
  });

  it('moves the reminder of an act, even if the user doesn’t open the line-up', async () => {
    // The id `act` is also the id of the timeslot below, which links the two. The reminder moves
    // from 11:30 to 20:50, ten minutes before the act starts at 21:00.
    given('act', 'Low Sun', '2026-05-29', { route: ['event', 'Jazz', 'DEFAULT'], params: { feature: 'timeline' } });
    const timeslots = [{ id: 'act', title: 'Low Sun', startDate: '2026-05-29T21:00' }];
    const festival = going('Jazz', '2026-05-29');
    backend.events = [{ ...festival, event: { ...festival.event, timelines: [{ timeslots }] } }];
    signIn();
    await settled();
    expect(shown()).toEqual(['Jazz 28th 11:30', 'Low Sun 29th 20:50']);
  });

  it('keeps a reminder that is due, but never sets one late', async () => {
    backend.events = [going('Jazz', '2026-05-29')];
    signIn();
    await afterReading();
    // One minute after the reminder was due. The simulated phone keeps it in the map, and reading
    // again must not delete it; once the map is cleared, it must not be set again for a time that
    // has passed.
    vi.setSystemTime('2026-05-28T11:31');
    expect(await afterReading()).toEqual(['Jazz 28th 11:30']);
    pending.clear();
    expect(await afterReading()).toEqual([]);
  });

  it('sets the earliest reminders if there are more than a phone allows', async () => {
    // Lists the days from July 30 down to July 1, so that taking the first 25 records would miss
    // the earliest ones. The first reminder is that of July 1, on June 30.
    const days = Array.from({ length: 30 }, (_, index) => `2026-07-${`${30 - index}`.padStart(2, '0')}`);
    backend.events = days.map((day) => going(day, day));
    signIn();
    const reminders = await afterReading();
    expect([reminders.length, reminders[0]]).toEqual([25, '2026-07-01 30th 11:30']);
  });

  it('writes reminders in the user’s language, and makes them open the booking', async () => {
    backend.bookings = [booked('Salt', '2026-05-27')];
    signIn();
    await afterReading();
    const [{ extra }] = pending.values();
    expect(extra).toMatchObject({ route: ['account'], params: { type: 'booking', id: 'Salt' } });
    setTexts('af', af);
    speak('af');
    await afterReading();
    const bodies = [...pending.values()].map(({ body }) => body);
    // Switches back before the check, so that a failure doesn't leave later tests in Afrikaans.
    speak('en');
    expect(bodies).toEqual([expect.stringContaining('Jou Zelk-bespreking by Salt is môre')]);
  });
});
