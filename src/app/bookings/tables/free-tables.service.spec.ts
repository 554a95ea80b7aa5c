/*
 * Runs the real booking services of two users against one simulated backend, to check who keeps a
 * table when requests cross, fail or arrive late. Each `Phone` has its own services and store, but
 * all requests go to one `SharedBackend`, which holds them until a test calls `goOn`. The test
 * thus decides their order and whether each is answered or lost. `inEveryWay` repeats a story for
 * all combinations of such choices, and `startOver` resets clock, random numbers, backend and
 * phones for each run. Time is fake too, so retries and timeouts pass only when a test moves the
 * clock.
 */
import { EnvironmentInjector, createEnvironmentInjector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { BookableTable, Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { BookingService } from '../booking.service';
import { CancellationService } from '../cancellation.service';
import { type WantedBooking, nextTry } from '../form/wanted-booking';
import { NameQuestionService } from '../name/name-question.service';
import { type BookingResult, submissionOf } from '../new-booking';
import { SecondBookingService } from '../second-booking.service';
import { momentAt } from '../venue-clock';
import { VenueToBookService } from '../venue-to-book.service';
import { FreeTablesService } from './free-tables.service';
import { isUnsettled } from './unsettled-table';
import { UnsettledTablesService } from './unsettled-tables.service';

const friday = '2026-06-05';
const venue: Entity = {
  id: 'bar',
  publisher: { cognitoUsername: 'barkeeper' },
  openHours: { friday: { open: 18, close: 23 } },
  config: { bookingConfig: { type: 'BOOKING', bookingDurationMins: 90 } },
  bookingTables: { items: [{ id: 'window' }, { id: 'corner' }], nextToken: null },
};

/**
 * Both kinds of loss give the phone the same error, but with "answer lost" the backend has already
 * made the change. The app can't tell from the error whether its booking exists.
 */
type Fate = 'answered' | 'lost on its way' | 'answer lost';
const fates: Fate[] = ['answered', 'lost on its way', 'answer lost'];

interface Variables {
  id?: string;
  input?: Bookings;
}

const failure = (message: string) => ({ errors: [{ message }] });

/** A backend with two tables that several phones book. Each request waits until the test lets it through. */
class SharedBackend {
  readonly bookings = new Map<string, Bookings>();
  /** Changes to tables since the search; null for a deleted table. */
  readonly changed = new Map<string, BookableTable | null>();
  /** Whether the next list of a table's bookings is stale: it then lacks all bookings made in the test. */
  isBehind = false;
  /** Ten bookings, which fill the first page unless the query asks for a larger one. */
  private readonly lunches = Array.from({ length: 10 }, (_, index) => {
    return {
      id: `lunch-${index}`,
      status: 'ACTIVE' as const,
      dateTimestamp: momentAt(venue, friday, 12 * 60).getTime(),
    };
  });
  private readonly waiting: { phone: string; field: string; carryOut: (fate: Fate) => void }[] = [];

  send(phone: string, document: string, variables: Variables): Promise<unknown> {
    const [, field] = /{\s*(\w+)/.exec(document)!;
    // The user's other bookings don't matter here.
    if (field === 'listUserBookings') return Promise.resolve({ data: { [field]: { items: [] } } });
    // Stays pending until `letThrough` picks the request, so the bookings are read or changed at
    // that moment, not when the phone sends it.
    return new Promise((resolve, reject) => {
      const [, limit = '10'] = /bookings\(.*limit: (\d+)/.exec(document) ?? [];
      const carryOut = (fate: Fate) => {
        // The change is made before the fate of the answer matters, so a lost answer still leaves
        // its booking behind.
        const answer = fate === 'lost on its way' ? null : this.carryOut(field, variables, Number(limit));
        if (fate !== 'answered') reject(failure('Network Error'));
        else if (answer === undefined) reject(failure('The conditional request failed'));
        else resolve({ data: { [field]: answer } });
      };
      this.waiting.push({ phone, field, carryOut });
    });
  }

  /** Whether the phone has a waiting request for this GraphQL field, such as "createBookings". */
  isAskedFor(phone: string, field: string): boolean {
    return this.waiting.some((request) => request.phone === phone && request.field === field);
  }

  /** Drops the phone's waiting requests, as if the app had ended. */
  forget(phone: string): void {
    // The requests stay in the list under another name and their promises never settle, so the
    // code that awaits them goes no further.
    for (const request of this.waiting) if (request.phone === phone) request.phone = 'nobody';
  }

  /** Lets the phone's next request through. False if none is waiting. */
  letThrough(phone: string, fate: () => Fate): boolean {
    const next = this.waiting.findIndex((request) => request.phone === phone);
    if (next < 0) return false;
    // The fate is asked for only if a request is waiting, and before the request is carried out. A
    // callback can thus look at the state that the request will find, and no choice is wasted on a
    // mere timer step.
    this.waiting.splice(next, 1)[0].carryOut(fate());
    return true;
  }

  private carryOut(field: string, { id, input }: Variables, limit: number): unknown {
    const stored = this.bookings.get(id ?? input?.id ?? '');
    const table = (tableId: string) => {
      const booked = [...this.bookings.values()].filter((booking) => booking.tableId === tableId && !this.isBehind);
      // The lunches come first, so a limit of 10 would cut off every booking made in the test, and
      // rivals would go unseen.
      const items = [...this.lunches, ...booked].slice(0, limit);
      // Only one read is stale, so a retry gets the full list.
      this.isBehind = false;
      const change = this.changed.get(tableId);
      return change === null ? null : { id: tableId, bookings: { items }, ...change };
    };
    if (field === 'listEntityBookingTablesByMaxPeople') return { items: [table('window'), table('corner')] };
    if (field === 'getBookableTable') return table(id!);
    if (field === 'getBookings') return stored ?? null;
    // Undefined stands for a failed condition: creating a booking whose id exists, or updating or
    // deleting one that doesn't. Repeating a create with the same id after a lost answer ends here
    // too.
    if (!!stored === (field === 'createBookings')) return undefined;
    if (field === 'deleteBookings') this.bookings.delete(input!.id!);
    else this.bookings.set(input!.id!, { ...stored, ...input });
    return input;
  }
}

class Phone {
  readonly toasts: string[] = [];
  readonly alerts: string[] = [];
  result?: BookingResult;
  private wanted: WantedBooking = {};

  private readonly injector: EnvironmentInjector;

  constructor(
    readonly user: string,
    private readonly backend: SharedBackend,
  ) {
    const send = (document: string, variables: Variables) => backend.send(user, document, variables);
    // Listing the services here gives each phone its own instances. A root service that is left
    // out comes from the parent injector, and both phones of a test would share it along with its
    // state.
    this.injector = createEnvironmentInjector(
      [
        StoreService,
        BookingService,
        CancellationService,
        FreeTablesService,
        NameQuestionService,
        SecondBookingService,
        UnsettledTablesService,
        UserCollectionsService,
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: VenueToBookService, useValue: { read: () => Promise.resolve(venue) } },
        { provide: NetworkService, useValue: { checkOnline: () => Promise.resolve(true) } },
        { provide: UsageService, useValue: { addVenueCount: () => undefined } },
        {
          provide: FeedbackService,
          useValue: {
            showToast: (message: string) => this.toasts.push(message),
            showAlert: (header: string) => this.alerts.push(header),
            clearToast: () => undefined,
          },
        },
      ],
      TestBed.inject(EnvironmentInjector),
    );
    this.injector.get(StoreService).setObject('currentUser', { id: user, firstName: user, cognitoUsername: user });
  }

  get ownBookings(): Bookings[] {
    return this.injector.get(StoreService).getList('userBookings')?.items ?? [];
  }

  /** The number of new bookings on the user's badge. */
  get counted(): number {
    return this.injector.get(StoreService).updateCounter('bookings', 0)['bookings']?.count ?? 0;
  }

  search(hour: number) {
    const form = { day: friday, time: momentAt(venue, friday, hour * 60), people: 2 };
    return this.injector.get(FreeTablesService).checkAvailability(venue, form);
  }

  /** Books the window table, or one of the others if it is taken. */
  async book(hour: number, ...others: string[]): Promise<void> {
    // Cleared before the first `await`, so a loop that starts right after the call waits for the
    // new result instead of seeing the last one.
    this.result = undefined;
    const next = nextTry(this.wanted, { people: 2, day: friday, time: `${hour}:00` });
    this.wanted = next.wish;
    const start = momentAt(venue, friday, hour * 60);
    const submission = { ...submissionOf(venue, start, next, 'h:mm a'), tableId: 'window' };
    const tables = others.map((id) => ({ id, availableSlots: [start] }));
    // The backend would accept a booking of this table, so only its empty list of times keeps it
    // from being chosen as a replacement.
    tables.push({ id: 'taken long ago', availableSlots: [] });
    this.result = await this.injector.get(BookingService).createBooking(venue, submission, tables);
  }

  /** Loads the user's bookings. The app then checks that no other booking has the same table. */
  openList(): void {
    const items = [...this.backend.bookings.values()].filter(({ userId }) => userId === this.user);
    this.injector.get(StoreService).setList('userBookings', { items, nextToken: null });
    void this.injector.get(UnsettledTablesService).settle(items);
  }

  /** Lets the phone's next request through, or skips to its next timer if none is waiting. */
  async goOn(fate: () => Fate = () => 'answered'): Promise<void> {
    // Without a waiting request, the phone can only be waiting for a timer, such as the pause
    // before a retry. The clock is shared, so the jump can also fire a timer of the other phone.
    if (!this.backend.letThrough(this.user, fate)) vi.advanceTimersToNextTimer();
    vi.setSystemTime(Date.now() + 1);
    // Lets the promises behind the answer run until the app sends its next request or sets a
    // timer. Waiting with `setTimeout` would hang, since timers are fake.
    for (let i = 0; i < 60; i++) await null;
  }
}

type Choose = (options: number) => number;

/** Runs `story` once for every possible combination of choices. `choose(n)` returns a number from 0 to n - 1. */
async function inEveryWay(story: (choose: Choose) => Promise<void>): Promise<void> {
  const choices: { taken: number; options: number }[] = [];
  do {
    let next = 0;
    // Replays the recorded choices, then takes option 0 at each new one. The story must behave the
    // same whenever its choices are the same, or the recorded options would no longer fit.
    await story((options) => (choices[next++] ??= { taken: 0, options }).taken);
    // Drops the choices that are at their last option, then moves the one before them on. Two
    // choices of two options give the runs 0 0, 0 1, 1 0 and 1 1: after 0 1, the second is dropped
    // and the first becomes 1.
    while (choices.length && choices.at(-1)!.taken === choices.at(-1)!.options - 1) choices.pop();
    if (choices.length) choices.at(-1)!.taken++;
  } while (choices.length);
}

// Some tests run two users' requests in every possible order, which takes more than five seconds on a busy machine.
vi.setConfig({ testTimeout: 30_000 });

describe('booking a table', () => {
  let backend: SharedBackend;
  let ann: Phone;
  let ben: Phone;

  // Needed again for each run of `inEveryWay`: a replayed choice leads to the same point only if
  // time, random numbers and bookings start out the same.
  function startOver() {
    let seed = 1;
    vi.spyOn(Math, 'random').mockImplementation(() => (seed = (seed * 16807) % 2147483647) / 2147483647);
    vi.setSystemTime(new Date(2026, 5, 1));
    backend = new SharedBackend();
    ann = new Phone('ann', backend);
    ben = new Phone('ben', backend);
  }

  beforeEach(() => {
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    startOver();
  });

  afterEach(() => vi.useRealTimers());

  async function untilDone(phone: Phone): Promise<BookingResult> {
    while (!phone.result) await phone.goOn();
    return phone.result;
  }

  it('books another table if the first is taken at that time, until none is left', async () => {
    // Not awaited, here and in the other tests: the promise can't settle until later steps let its
    // requests through.
    void ann.book(19, 'corner');
    const booked = { tableId: 'window', confirmed: true, durationInMinutes: 90 };
    expect(await untilDone(ann)).toMatchObject({ code: 'SUCCESS', data: booked });
    // 18:00 is 60 minutes before Ann's booking, less than the 90 that a booking lasts, so the
    // window table is taken. Ben's own booking then blocks the corner table at 19:00 in the same
    // way.
    void ben.book(18, 'corner');
    expect(await untilDone(ben)).toMatchObject({ code: 'SUCCESS', data: { tableId: 'corner' } });
    void ben.book(19, 'corner');
    expect(await untilDone(ben)).toEqual({ code: 'TABLE_BOOKED', data: null });
    expect(ben.toasts).toEqual(['This table was just booked! Try an earlier time...']);
    expect(backend.bookings.size).toBe(2);
  });

  it.each<[string, BookableTable | null]>([
    ['was withdrawn', { status: 'INACTIVE' }],
    ['now needs a larger party', { minPeople: 3 }],
    ['is now for smaller parties only', { maxPeople: 1 }],
    ['was deleted', null],
  ])('books another table if the first %s', async (_, change) => {
    backend.changed.set('window', change);
    void ann.book(19, 'corner');
    expect(await untilDone(ann)).toMatchObject({ code: 'SUCCESS', data: { tableId: 'corner' } });
  });

  it('confirms a table only if the list of its bookings is up to date', async () => {
    void ann.book(19);
    // By now Ann's app has found the table free, but her booking isn't stored yet, so Ben can book
    // and confirm in between.
    while (!backend.isAskedFor('ann', 'createBookings')) await ann.goOn();
    void ben.book(19);
    expect(await untilDone(ben)).toMatchObject({ code: 'SUCCESS' });
    await ann.goOn();
    // The next list shows neither booking, and so no rival. Because Ann's own is missing from it,
    // `readRivals` reads again and finds Ben's.
    backend.isBehind = true;
    expect(await untilDone(ann)).toMatchObject({ code: 'TABLE_BOOKED' });
  });

  /**
   * Two users, Ann and Ben, book the same table. Each test repeats this with their requests in different orders, and
   * lets up to `lost` of Ann's requests fail in a row. If the outcome of her booking is unknown, Ann tries again.
   */
  it.each([
    { name: 'at the same time', hours: [19, 19], lost: 0, turns: Infinity },
    { name: 'at overlapping times', hours: [19, 20], lost: 0, turns: Infinity },
    { name: 'with one lost request', hours: [19, 19], lost: 1, turns: 3 },
    { name: 'with every request lost', hours: [19, 19], lost: 99, turns: 3 },
  ])(
    'never books a table twice, and tells both users the result if they book $name',
    async ({ hours, lost, turns }) => {
      // Each user must win in at least one run, which shows that the order of the requests really
      // varies.
      const winners = new Set<string>();
      await inEveryWay(async (choose) => {
        startOver();
        let lossesLeft = lost;
        const anyFate = () => {
          if (!lossesLeft) return 'answered';
          // An answered request leaves the choice open for the next one. After the first loss the
          // others follow without a choice, which keeps the number of runs down.
          const fate = lossesLeft < lost ? 'lost on its way' : fates[choose(3)];
          if (fate !== 'answered') lossesLeft--;
          return fate;
        };
        void ann.book(hours[0]);
        void ben.book(hours[1]);

        let [active, other] = [ann, ben];
        for (let turnsLeft = turns; !ann.result || !ben.result;) {
          // `choose` comes last, so a choice is recorded only if both phones still have something
          // to do and turns are left. A forced switch uses up a turn as well; Infinity minus 1 is
          // still Infinity.
          if (active.result || (!other.result && turnsLeft && choose(2))) {
            [active, other] = [other, active];
            turnsLeft--;
          }
          await active.goOn(active === ann ? anyFate : undefined);
          if (ann.result?.code === 'UNKNOWN') {
            // Otherwise the retry would run into the losses that remain, such as those of the 99
            // in the last case.
            lossesLeft = 0;
            void ann.book(hours[0]);
          }
          // Ben's booking may time out while the test lets only Ann's requests through. Ben then tries again.
          if (ben.result?.code === 'UNKNOWN') void ben.book(hours[1]);
        }

        const stored = [...backend.bookings.values()];
        const promised = [ann, ben].flatMap(({ result }) => result!.data ?? []);
        // What the users were told must match what is stored, field by field. A refusal has null
        // as its data and adds nothing.
        expect(stored).toEqual(promised);
        expect(stored.length).toBeLessThan(2);
        stored.forEach(({ userId }) => winners.add(userId!));
      });
      expect([...winners].sort()).toEqual(['ann', 'ben']);
    },
  );

  it('keeps a confirmed table on a retry, even if the venue has seated others there since', async () => {
    void ann.book(19);
    const hers = () => [...backend.bookings.values()][0];
    // The request that confirms is still answered, because its fate is picked before the change is
    // made. All later ones are lost, so the booking is confirmed but Ann gets no clear result.
    while (!ann.result) await ann.goOn(() => (hers()?.confirmed ? 'lost on its way' : 'answered'));
    expect(ann.result.code).toBe('UNKNOWN');
    // This copy of her booking overlaps with it and is confirmed, but was created later.
    // `isEarlier` is false for it, so Ann keeps the table.
    backend.bookings.set('others', { ...hers(), id: 'others', userId: 'bar', createdAt: Date.now() });
    void ann.book(19);
    expect(await untilDone(ann)).toMatchObject({ code: 'SUCCESS', data: { id: hers().id } });
    expect(backend.bookings.size).toBe(2);
  });

  it('settles the booking from the list if the app ended right after sending it, in every order', async () => {
    const winners = new Set<string>();
    await inEveryWay(async (choose) => {
      startOver();
      void ann.book(19);
      void ben.book(19);
      while (!backend.isAskedFor('ann', 'createBookings')) await ann.goOn();
      // Option 0 ends the loop, so the runs stop Ben at each point between his start and his
      // result.
      while (!ben.result && choose(2)) await ben.goOn();
      await ann.goOn();
      backend.forget('ann');
      ann = new Phone('ann', backend);
      while (!ben.result && choose(2)) await ben.goOn();

      ann.openList();
      const isOpen = () => ann.ownBookings.some(({ confirmed }) => !confirmed);
      // Once Ben is done only Ann can go on, and once her list is settled only Ben can. There is a
      // choice only while both are busy.
      while (!ben.result || isOpen()) await (ben.result || (isOpen() && choose(2)) ? ann : ben).goOn();
      const stored = [...backend.bookings.values()];
      expect(stored).toEqual([...ann.ownBookings, ...(ben.result.data ? [ben.result.data] : [])]);
      expect(ann.alerts).toEqual(ann.ownBookings.length ? [] : ['Your table is taken']);
      stored.forEach(({ userId }) => winners.add(userId!));
      expect(stored.length).toBeLessThan(2);
    });
    expect([...winners].sort()).toEqual(['ann', 'ben']);
  });

  it('the list ignores a table while its form is sending, and checks the table once the form gives up', async () => {
    void ann.book(19);
    while (!backend.bookings.size) await ann.goOn();
    ann.openList();
    expect(backend.isAskedFor('ann', 'getBookings')).toBe(false);
    await vi.advanceTimersByTimeAsync(60_000);
    expect(ann.result).toMatchObject({ code: 'UNKNOWN' });
    // The response to the form's last request arrives too late.
    await ann.goOn();
    // The late answer must not lead the form to confirm a booking that it has already given up.
    expect(backend.isAskedFor('ann', 'updateBookings')).toBe(false);
    while (ann.ownBookings.some(isUnsettled)) await ann.goOn();
    expect([...backend.bookings.values()]).toEqual(ann.ownBookings);
  });

  it.each([
    { ending: 'lists and counts the booking once online', isTaken: false, listed: 1, alerts: [] },
    {
      ending: 'deletes the booking of a taken table',
      isTaken: true,
      listed: 0,
      alerts: ['Your table is taken'],
    },
  ])('after an unknown outcome, $ending', async ({ isTaken, listed, alerts }) => {
    void ann.book(19);
    while (!backend.isAskedFor('ann', 'createBookings')) await ann.goOn();
    // Ben books after Ann's app has checked the table but before her booking is stored, so hers
    // reaches the backend although the table is taken.
    if (isTaken) {
      void ben.book(19);
      await untilDone(ben);
    }
    // The backend stores the booking, but Ann's app sees only an error, and its next requests
    // don't get through to find out more.
    await ann.goOn(() => 'answer lost');
    while (!ann.result) await ann.goOn(() => 'lost on its way');
    expect([ann.result.code, ann.ownBookings]).toEqual(['UNKNOWN', []]);

    while (!ann.ownBookings.length && !ann.alerts.length) await ann.goOn();
    expect([...backend.bookings.values()]).toMatchObject([{ userId: isTaken ? 'ben' : 'ann', confirmed: true }]);
    expect([ann.ownBookings.filter(({ confirmed }) => confirmed).length, ann.counted, ann.alerts]).toEqual([
      listed,
      listed,
      alerts,
    ]);
  });

  it.each<[string, Bookings, BookableTable | undefined | null]>([
    ['whose table was deleted', {}, null],
    ['that the venue has updated since', { updatedAt: Date.now() * 2 }, undefined],
  ])('never withdraws a booking %s', async (_, changes, table) => {
    void ben.book(19);
    await untilDone(ben);
    const [theirs] = backend.bookings.values();
    const [id, userId] = ['hers', 'ann'];
    // A copy of Ben's confirmed booking has the same table and time, which would normally cost Ann
    // hers. `changes` comes last to override the copied fields.
    backend.bookings.set(id, { ...theirs, confirmed: false, id, userId, ...changes });
    if (table === null) backend.changed.set('window', null);
    ann.openList();
    // Gives a wrong withdrawal time to happen, as there is no event to wait for if it doesn't.
    for (let i = 0; i < 10; i++) await ann.goOn();
    expect([backend.bookings.size, ann.ownBookings.map(isUnsettled), ann.alerts]).toEqual([2, [false], []]);
  });

  it('finds the free times of a night, or returns null if the response is lost', async () => {
    void ann.book(19);
    await untilDone(ann);
    const search = async (fate: Fate) => {
      const found = ben.search(18);
      await ben.goOn(() => fate);
      return found;
    };
    expect(await search('answer lost')).toBeNull();
    const { availability, tablesAvailable } = (await search('answered'))!;
    expect(availability.map((time) => time.getHours() + time.getMinutes() / 60)).toEqual([18, 18.25, 18.5]);
    // Starts run every 15 minutes from 18:00 to 21:30, the last that ends by 23:00, which makes
    // 15. Ann's booking at 19:00 blocks the window table up to 20:15 and leaves the five from
    // 20:30. Sorting undoes the shuffle of the tables.
    expect(tablesAvailable.map(({ id, availableSlots }) => [id, availableSlots.length]).sort()).toEqual([
      ['corner', 15],
      ['window', 5],
    ]);
  });
});
