/*
 * Tests `AttendanceService` with the real store and a small backend in memory. The fake `send`
 * reads and writes a map of records, while the device, calendar and toast services only log their
 * calls in `done`. The tests prepare the map or the store, call the service, then compare its
 * answer with the records and the order of the logged calls. The clock stands still, since the
 * next occurrence and the calendar entry depend on the current time.
 */
import { TestBed } from '@angular/core/testing';
import { EventType } from 'app/api/enums/app-enums';
import { GraphqlClient } from 'app/api/graphql-client';
import type { AnyEvent } from 'app/api/models/any-event';
import type { UserEvent } from 'app/api/models/user-event';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { StoreService } from 'app/core/store/store.service';
import { TapticService } from 'app/core/taptic.service';
import { CalendarService } from 'app/core/utils/calendar.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { AttendanceService } from './attendance.service';

const jazz: AnyEvent = {
  id: 'jazz',
  type: EventType.DEFAULT,
  title: 'Jazz',
  startDate: '2023-03-16T20:30',
  endDate: '2023-03-16T23:00',
  entity: { title: 'The Blue Room' },
  publisher: { cognitoUsername: 'the-owner' },
};
/**
 * Seen from the fixed Monday, the next occurrence is Tuesday, 14 March, from 20:00 to 22:00.
 */
const weekly: AnyEvent = {
  id: 'quiz',
  type: EventType.REPEAT,
  title: 'Quiz',
  city: 'Cape Town',
  daysOfWeek: [2],
  startTime: '20:00',
  endTime: '22:00',
};
const on = (day: string) => ({ start: new Date(`${day}T20:00`) });
const ann = { id: 'ann', firstName: 'Ann', lastName: null, cognitoUsername: 'ann-of-cape-town' };

describe('AttendanceService', () => {
  /** Records the calls of all services, in order. */
  const done = vi.fn();
  // The logged functions return undefined. For the calendar this means "not added", so no second
  // haptic signal follows.
  const noted =
    (name: string) =>
    (...args: unknown[]) =>
      void done(name, ...args);
  // The records by id, which consists of the user's id, "#" and the event, with the day in front
  // for a repeating event: "ann#jazz", "ann#2023-03-14-quiz".
  let backend: Map<string, Partial<UserEvent>>;
  let isOffline: boolean;
  // `beforeEach` doesn't reset this flag, so a test that sets it has to set it back.
  let isListLost = false;
  let attendance: AttendanceService;
  let store: StoreService;

  // Answers the service's requests. The order of the checks matters: reads by id or by date return
  // before anything is logged, so `done` contains only writes and requests for the whole list.
  const send = (
    document: string,
    variables: { id: string; input: UserEvent; eventDate: { eq?: number } },
    mode: string,
  ) => {
    if (isOffline) return Promise.reject({ errors: [{ message: 'Network Error' }] });
    expect(mode).toBe('AMAZON_COGNITO_USER_POOLS');
    // The first word after the first brace is the name of the operation.
    const [, operation] = /{\s*(\w+)/.exec(document)!;
    const { id, input, eventDate } = variables;
    if (operation === 'getUserEvent') return Promise.resolve({ data: { getUserEvent: backend.get(id) ?? null } });
    // This is the search in `find` for records that start at one exact moment.
    if (eventDate?.eq) {
      const items = [...backend.values()].filter((userEvent) => userEvent.eventDate === eventDate.eq);
      return Promise.resolve({ data: { getUser: { userEvents: { items, nextToken: null } } } });
    }
    // Reads by id and by date have already been answered here, so they still work while the whole
    // list fails to load.
    if (isListLost) return Promise.reject({ errors: [{ message: 'Network Error' }] });
    done(operation);
    // This entry is only in the list's response, not in the map. If it appears in the store, the
    // list was really loaded and not just extended by the added event.
    const old = { id: 'ann#old', event: {}, eventDate: Date.now() };
    const userEvents = { items: [...backend.values(), old], nextToken: null };
    if (operation === 'getUser') return Promise.resolve({ data: { getUser: { userEvents } } });
    // Merges the input into the stored record, as an update may leave out fields.
    backend.set(input.id!, { ...backend.get(input.id!), ...input });
    return Promise.resolve({ data: { [operation]: { id: input.id } } });
  };
  const did = () => done.mock.calls.map(([name]) => name as string);
  const argumentsOf = (name: string) => done.mock.calls.find((call) => call[0] === name)?.slice(1);

  // Only `Date` is faked. Timers stay real, since `vi.waitFor` needs them to poll.
  beforeEach(() => {
    // 13 March 2023 is a Monday.
    vi.useFakeTimers({ now: new Date('2023-03-13T10:00'), toFake: ['Date'] });
    vi.spyOn(console, 'error').mockReturnValue();
    done.mockReset();
    backend = new Map();
    isOffline = false;
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: AnalyticsService, useValue: { trackEvent: noted('analytics') } },
        { provide: TapticService, useValue: { notification: noted('haptic') } },
        { provide: CalendarService, useValue: { addToCalendar: noted('calendar') } },
        { provide: UsageService, useValue: { addEventCount: noted('count') } },
        { provide: FeedbackService, useValue: { showToast: noted('toast') } },
      ],
    });
    attendance = TestBed.inject(AttendanceService);
    store = TestBed.inject(StoreService);
    // The service waits until this key is known, so without it no call would finish.
    store.setKey('authenticated', true);
    store.setObject('currentUser', ann);
    // An empty list counts as loaded, so looking up an occurrence doesn't request it. The tests
    // for a new phone set it to null.
    store.setList('userEvents', { items: [], nextToken: null });
  });
  afterEach(() => vi.useRealTimers());

  it('saves an event, adds it to the calendar and shows it in the list', async () => {
    expect(await attendance.isUserAttending(jazz)).toBe(false);
    expect(await attendance.attendUserToEvent(jazz)).toBe(true);
    expect(await attendance.isUserAttending(jazz)).toBe(true);

    const written = backend.get('ann#jazz');
    expect(written).toMatchObject({
      eventId: 'jazz',
      repeatEventId: 'na',
      eventDate: new Date('2023-03-16T20:30').getTime(),
      userName: 'Ann',
      owners: ['ann-of-cape-town', 'the-owner'],
    });
    // The list ends before the analytics call, which `attendUserToEvent` makes only after the
    // event is added.
    expect(did().slice(0, 5)).toEqual(['createUserEvent', 'haptic', 'calendar', 'count', 'toast']);
    const [start, end] = [new Date(jazz.startDate!), new Date(jazz.endDate!)];
    expect(argumentsOf('calendar')).toEqual(['Zelk Event: Jazz', 'The Blue Room', start, end, { silent: true }]);
    expect(argumentsOf('count')).toEqual([jazz, 'attending']);
    expect(store.getObject('counterStore')).toMatchObject({ userEvents: { count: 1 } });
    expect(store.getList('userEvents')?.items).toMatchObject([{ id: 'ann#jazz', event: { title: 'Jazz' } }]);
  });

  it('loads the whole list after the first event is added on a new phone', async () => {
    store.setList('userEvents', null);
    await attendance.attendUserToEvent(jazz);
    // The list is loaded in the background after the event is added, so the test has to wait for
    // it.
    await vi.waitFor(() =>
      expect(store.getList('userEvents')!.items.map(({ id }) => id)).toEqual(['ann#jazz', 'ann#old']),
    );
    // The list is complete by now, so a second event must not load it again.
    await attendance.attendUserToEvent(weekly);
    expect(did().filter((name) => name === 'getUser')).toHaveLength(1);
  });

  it('adds an event only once, however often the button is tapped', async () => {
    // The second call starts while the first is still saving. It finds the key in `adding` and
    // returns false without a request.
    const taps = [attendance.attendUserToEvent(jazz), attendance.attendUserToEvent(jazz)];
    expect(await Promise.all(taps)).toEqual([true, false]);
    // The event is known now. `attendUserToEvent` returns false because nothing was added, but
    // `addUserToEvent` returns true because the user goes.
    expect(await attendance.attendUserToEvent(jazz)).toBe(false);
    expect(await attendance.addUserToEvent(jazz)).toBe(true);
    expect(did().filter((name) => ['createUserEvent', 'toast', 'analytics'].includes(name))).toHaveLength(3);
  });

  // Such a record already occupies the id, so it has to be updated. It keeps its `createdAt` but
  // takes the event's current date instead of the one from December.
  it.each(['INACTIVE', 'PENDING'] as const)('reuses an existing record that is %s', async (status) => {
    const before = { createdAt: 1, eventDate: new Date('2022-12-01T20:30').getTime() };
    backend.set('ann#jazz', { status, ...before });
    expect(await attendance.isUserAttending(jazz)).toBe(false);
    expect(await attendance.attendUserToEvent(jazz)).toBe(true);
    expect(did()[0]).toBe('updateUserEvent');
    const { createdAt } = before;
    const eventDate = new Date(jazz.startDate!).getTime();
    expect(backend.get('ann#jazz')).toMatchObject({ status: 'ACTIVE', createdAt, eventDate, eventId: 'jazz' });
    expect(store.getList('userEvents')?.items).toMatchObject([{ createdAt, eventDate }]);
  });

  it('adds a repeating event for one date only', async () => {
    await attendance.attendUserToEvent(weekly);
    expect(await attendance.isUserAttending(weekly, on('2023-03-14'))).toBe(true);
    expect(await attendance.isUserAttending(weekly, on('2023-03-21'))).toBe(false);

    done.mockReset();
    // The given occurrence replaces the default, the next one. Its id is saved in the record, but
    // the record's own id is still built from the day.
    await attendance.addUserToEvent(weekly, { chosen: { occurenceId: 'third', start: '2023-03-28T20:00' } });
    expect(backend.get('ann#2023-03-28-quiz')).toMatchObject({
      eventId: 'na',
      repeatEventId: 'quiz',
      repeatEventOccurenceId: 'third',
      eventDate: on('2023-03-28').start.getTime(),
    });
    const end = new Date('2023-03-28T22:00');
    // The event has no `entity`, so the city serves as the place.
    expect(argumentsOf('calendar')).toMatchObject(['Zelk Event: Quiz', 'Cape Town', on('2023-03-28').start, end, {}]);
  });

  it('adds several shows on one day separately', async () => {
    const [early, late, other] = ['2023-03-28T18:00', '2023-03-28T20:00', '2023-03-29T18:00'].map((startDate) => ({
      id: startDate,
      startDate,
    }));
    const twice = { ...weekly, daysOfWeek: [-1], occurences: { items: [early, late, other], nextToken: null } };
    const chosen = ({ startDate }: typeof early) => ({ start: startDate });
    await attendance.attendUserToEvent(twice, chosen(early));
    expect(await attendance.isUserAttending(twice, chosen(late))).toBe(false);
    // The id for 28 March is taken by the early show, which starts at 18:00 and not at 20:00. The
    // late show therefore gets an id with its time, "2023-03-28-2000".
    expect(await attendance.attendUserToEvent(twice, chosen(late))).toBe(true);
    // A phone in another time zone has saved this attendance: the id contains the phone's date, not the event's.
    const eventDate = new Date(other.startDate).getTime();
    // The show is on 29 March but the id says 30 March, so the record can only be found by its
    // start time.
    backend.set('ann#2023-03-30-quiz', { id: 'ann#2023-03-30-quiz', repeatEventId: 'quiz', eventDate });
    expect(await attendance.isUserAttending(twice, chosen(other))).toBe(true);
    expect(await attendance.attendUserToEvent(twice, chosen(early))).toBe(false);
    expect(await attendance.attendUserToEvent(twice, chosen(late))).toBe(false);
    expect([...backend.keys()]).toEqual(['ann#2023-03-28-quiz', 'ann#2023-03-28-2000-quiz', 'ann#2023-03-30-quiz']);
    // Of the four attempts to add a show, two find a known record and stop before the calendar.
    expect(did().filter((name) => name === 'calendar')).toHaveLength(2);
  });

  it('adds several shows separately, even if both were moved', async () => {
    const shows = (...hours: number[]) => ({
      ...weekly,
      daysOfWeek: [-1],
      occurences: {
        items: hours.map((hour, id) => ({ id: `${id}`, startDate: `2023-03-28T${hour}:00` })),
        nextToken: null,
      },
    });
    // The user goes to show 1 at 20:00. Then the shows move from 18:00 and 20:00 to 20:00 and
    // 22:00, so show 0 now has the start time saved for show 1. Comparing saved times would
    // mistake one for the other; the current time of show 1 is 22:00, so show 0 is added.
    await attendance.attendUserToEvent(shows(18, 20), { occurenceId: '1', start: '2023-03-28T20:00' });
    expect(await attendance.attendUserToEvent(shows(20, 22), { occurenceId: '0', start: '2023-03-28T20:00' })).toBe(
      true,
    );
    expect([...backend.values()].map(({ repeatEventOccurenceId }) => repeatEventOccurenceId)).toEqual(['1', '0']);
  });

  it('finds the attendance on a new phone, even if its date was moved by a day', async () => {
    const date = { id: 'third', startDate: '2023-03-29T20:00' };
    const moved = { ...weekly, occurences: { items: [date], nextToken: null } };
    const id = 'ann#2023-03-28-quiz';
    // The id has the old day and the record has no `eventDate`, so neither read finds it. Only the
    // occurrence's id in the user's event list leads to it.
    backend.set(id, { id, repeatEventId: 'quiz', repeatEventOccurenceId: date.id, repeatEvent: moved });
    store.setList('userEvents', null);
    isListLost = true;
    // The other reads succeed and find nothing, but without the list that doesn't prove the user's
    // absence, so the error is returned.
    expect(await attendance.isUserAttending(moved, { start: date.startDate })).toBe('NETWORK');
    isListLost = false;
    // A list with an error is requested again, so the next call finds the record.
    expect(await attendance.isUserAttending(moved, { start: date.startDate })).toBe(true);
  });

  it('finds the attendance of an evening moved past midnight, and adds the next evening separately', async () => {
    const daily = { ...weekly, daysOfWeek: [7] };
    const late = { id: 'late', startDate: '2023-03-15T00:15', endDate: '2023-03-15T02:00' };
    const moved = { ...daily, occurences: { items: [late], nextToken: null } };
    await attendance.attendUserToEvent(daily, on('2023-03-14'));
    // The evening of 14 March now starts on the 15th at 00:15, but its id still contains the 14th,
    // which is how the earlier record is found.
    expect(await attendance.isUserAttending(moved, { start: late.startDate })).toBe(true);
    expect([...backend.keys()]).toEqual(['ann#2023-03-14-quiz']);

    backend.clear();
    await attendance.attendUserToEvent(moved, { start: late.startDate });
    expect([...backend.values()]).toMatchObject([{ eventDate: new Date(late.startDate).getTime() }]);
    // The regular show on the 15th at 20:00 falls on the same date as the moved one, yet it is
    // another occurrence with its own id.
    expect(await attendance.isUserAttending(moved, on('2023-03-15'))).toBe(false);
    expect(await attendance.attendUserToEvent(moved, on('2023-03-15'))).toBe(true);
    expect([...backend.keys()]).toEqual(['ann#2023-03-14-quiz', 'ann#2023-03-15-quiz']);
  });

  it("doesn't add an event to the calendar if it is over", async () => {
    vi.setSystemTime('2023-03-17T10:00');
    expect(await attendance.addUserToEvent(jazz, { silent: true })).toBe(true);
    // The event ended on 16 March, so there is no calendar entry. The toast is missing because of
    // `silent`, and `addUserToEvent` doesn't track the event.
    expect(did()).toEqual(['createUserEvent', 'haptic', 'count']);
  });

  it('changes nothing while offline, and shows a toast after a tap', async () => {
    isOffline = true;
    expect(await attendance.isUserAttending(jazz)).toBe('NETWORK');
    expect(await attendance.addUserToEvent(jazz, { silent: true })).toBe(false);
    expect(did()).toEqual([]);
    expect(await attendance.attendUserToEvent(jazz)).toBe(false);
    // The toast is the only effect of a failed tap: the counter, the calendar and the haptic
    // signal wait for a successful save.
    expect(did()).toEqual(['toast']);
  });

  it('adds nothing for a guest', async () => {
    store.setKey('authenticated', false);
    expect(await attendance.isUserAttending(jazz)).toBe(false);
    // Without a user, adding fails before any request, and a guest gets no toast about it.
    expect(await attendance.attendUserToEvent(jazz)).toBe(false);
    expect(did()).toEqual([]);
  });
});
