/*
 * Runs `TicketService` with the real store, claims and late-ticket services against a fake
 * `GraphqlClient`. The client looks up each response in `answers` by the root field of the query
 * and records that field in `sent`, so a test sets the responses first, then acts, then checks
 * requests, toasts and stored lists. Time is faked: `done` fires the timers that the work waits
 * for, and the clock moves on with them. Saved preferences outlive `startApp`, which is how a
 * restart of the app is simulated, and they are cleared after each test.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Ticket } from 'app/api/models/ticket';
import { networkFailure } from 'app/api/reach';
import { UserService } from 'app/auth/user.service';
import { preferences } from 'app/core/device/preferences';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { firstValueFrom } from 'rxjs';
import { type TicketTypeWithChoice, noChoice } from './ticket-choice';
import { AttendanceService } from 'app/events/attendance/attendance.service';
import { LateTicketsService } from './payment/late-tickets.service';
import { TicketClaimsService } from './ticket-claims.service';
import { TicketService } from './ticket.service';

interface Variables {
  id?: string;
  userId?: string;
  arguments?: string;
  filter?: { createdAt: { eq: string } };
}

/**
 * `noChoice` is spread before the two fields that replace its zero and its empty list. The
 * quantity has to match the number of names, as the fake backend creates one ticket per name.
 */
const seat: TicketTypeWithChoice = { id: 'seat', ...noChoice, quantitySelected: 2, userNames: ['Ann', 'Ben'] };
/**
 * Starts two hours and twenty minutes after the fake clock's start at 18:40, so the event isn't
 * over while the tests run.
 */
const event: AnyEvent = { id: 'gig', type: 'DEFAULT', dateTime: Date.parse('2026-05-15T21:00:00') };
const notFound = /^There was an error fetching your new tickets/;

const ready = "You've got tickets!";
const unanswered = "Please try again: you won't get them twice";

/** An event with ten seats, some of which are sold. */
const withSeats = (amountSoldCounter: number, rule = {}) => ({
  config: { canBuyTickets: true, ticketConfig: { variations: [{ id: 'few', quantity: 10, title: 'Few', ...rule }] } },
  variations: { items: [{ id: 'seat', variationRuleId: 'few', amountSoldCounter }] },
});

describe('TicketService', () => {
  const showToast = vi.fn((_message: string, _options: { header?: string }) => Promise.resolve());
  const addUserTickets = vi.fn<(tickets: Ticket[]) => void>();
  const getUserTickets = vi.fn();
  const addUserToEvent = vi.fn<() => Promise<boolean>>();
  /** The backend's responses by root field: each a value, or a function that returns it. */
  let answers: Record<string, unknown>;
  // The root fields of the requests in the order they were made. Failed requests count too,
  // because the field is recorded before the answer is worked out.
  let sent: string[];
  let store: StoreService;
  let tickets: TicketService;
  let startApp: () => void;

  const toasts = () => showToast.mock.calls.map(([message]) => message);
  const count = (field: string) => sent.filter((other) => other === field).length;

  beforeEach(() => {
    vi.resetAllMocks();
    // Has to come before `startApp`, so that the services only ever see the fake clock.
    vi.useFakeTimers({ now: Date.parse('2026-05-15T18:40:00') });
    vi.spyOn(console, 'error').mockReturnValue();
    [answers, sent] = [{}, []];
    // The reset above has removed the result that the previous test set, so it is set again for
    // each test.
    addUserToEvent.mockResolvedValue(true);
    const send = async (document: string, variables: Variables) => {
      // Takes the first word after the first opening brace: `query Q($id: ID!) { getEvent(id: $id)
      // { id } }` gives `getEvent`.
      const [, field] = /{\s*(\w+)/.exec(document)!;
      sent.push(field);
      const answer = answers[field];
      // A function is called with the request's variables and may return a promise. If it throws,
      // `send` rejects, as it would for a lost connection. A plain null is a proper response
      // without a record.
      return { data: { [field]: typeof answer === 'function' ? await answer(variables) : answer } };
    };
    // Creates all services anew, so what they held in memory, such as the claims in `known`, is
    // gone. Preferences aren't reset here, so a test that calls this again gets an app that has to
    // rely on what was saved.
    startApp = () => {
      TestBed.resetTestingModule().configureTestingModule({
        providers: [
          { provide: GraphqlClient, useValue: { send } },
          { provide: AttendanceService, useValue: { addUserToEvent } },
          { provide: LoggerService, useValue: { error: () => undefined } },
          { provide: FeedbackService, useValue: { showToast } },
          { provide: UserService, useValue: { addUserTickets, getUserTickets } },
        ],
      });
      store = TestBed.inject(StoreService);
      // The user is signed in before the service is created. Their id 'ann' is also the first part
      // of the id of each claim, by which the claims service tells whose claim it is.
      store.setKey('authenticated', true);
      store.setObject('currentUser', { id: 'ann', firstName: 'Ann' });
      tickets = TestBed.inject(TicketService);
    };
    startApp();
  });

  // Without clearing, a claim saved by one test would turn up among the unfinished claims of the
  // next.
  afterEach(async () => {
    vi.useRealTimers();
    await preferences.clear();
  });

  // The work has already begun when it is passed in. Running the timers until none is left takes
  // it through its pauses and retries without real waiting, and moves `Date.now()` on by the same
  // time.
  async function done<T>(work: Promise<T>): Promise<T> {
    await vi.runAllTimersAsync();
    return work;
  }

  // Throws instead of returning, so it can stand as an answer itself or end a function that has
  // created tickets first.
  const lose = () => {
    throw networkFailure;
  };

  describe('free tickets', () => {
    /** The tickets that the backend has created. */
    let made: Ticket[];

    // Plays the backend's part: creates one ticket per name, with the `createdAt` of the request,
    // and returns JSON text. Two names give an array, a single name gives the bare ticket, so the
    // service has to cope with both forms.
    function make({ arguments: text }: Variables): string {
      const { userId, createdAt, variations } = JSON.parse(text!) as Ticket & { variations: (typeof seat)[] };
      const created = variations.flatMap(({ userNames }) =>
        userNames.map((userName) => ({ userId, userName, createdAt })),
      );
      made.push(...created);
      return JSON.stringify(created.length > 1 ? created : created[0]);
    }

    const claim = (variations = [seat]) => tickets.createFreeTickets({ variations }, event);

    /** Looks for the tickets of earlier claims, as the form does before each claim. */
    async function checkEarlier(): Promise<string[]> {
      // `lastFor` leaves out claims whose tickets the user knows of, so an empty result means that
      // there is nothing left to look for.
      const earlier = await TestBed.inject(TicketClaimsService).lastFor('gig');
      return done(Promise.all(earlier.map((one) => TestBed.inject(LateTicketsService).checkOrder(one))));
    }

    beforeEach(() => {
      made = [];
      // Defaults for the tests in this group. A test replaces single entries, also halfway
      // through, to change how the backend behaves from then on.
      answers['getEvent'] = event;
      answers['createEventTicket'] = make;
      answers['listUserTickets'] = ({ userId, filter }: Variables) => ({
        items: made.filter((ticket) => ticket.userId === userId && ticket.createdAt === filter!.createdAt.eq),
      });
    });

    it('are claimed with one request; of several tickets, the second is returned', async () => {
      expect(await done(claim())).toMatchObject({ userName: 'Ben' });
      expect(await done(claim([{ ...seat, userNames: ['Ann'] }]))).toMatchObject({ userName: 'Ann' });
      // Two claims made two requests and never searched for tickets, since a readable response
      // already contains them.
      expect([count('createEventTicket'), count('listUserTickets'), toasts()]).toEqual([2, 0, [ready, ready]]);
      // The list of tickets needs the event. The response to a claim doesn't contain it, so the app has to add it.
      const listed = addUserTickets.mock.calls.map(([added]) => added.map((ticket) => [ticket.userName, ticket.event]));
      expect(listed).toEqual([
        [
          ['Ann', event],
          ['Ben', event],
        ],
        [['Ann', event]],
      ]);
    });

    // In each case the tickets come into being but the response is useless, so the claims service
    // has to find them by their `createdAt`.
    it.each([
      ['is lost', async (variables: Variables) => (make(variables), lose())],
      [
        'is lost while the claim is still running',
        async (variables: Variables) => {
          // The tickets appear five seconds after the response is lost. The first search finds
          // nothing, so only a repeated one can succeed.
          setTimeout(() => make(variables), 5000);
          return lose();
        },
      ],
      ["can't be parsed", async (variables: Variables) => (make(variables), '<html>')],
    ])('are created once when the response %s', async (_, answer) => {
      answers['createEventTicket'] = answer;
      expect(await done(claim())).toMatchObject({ userName: 'Ben' });
      // Two tickets from one request show that the service searched for the tickets and didn't
      // send the claim again.
      expect([made.length, count('createEventTicket'), toasts()]).toEqual([2, 1, [ready]]);
    });

    // Four claims in a row: one without a response, two that the backend refuses, and one that
    // succeeds. Only the last creates tickets, hence two in `made`.
    it('can be claimed again after the claim has failed', async () => {
      answers['createEventTicket'] = lose;
      expect(await done(claim())).toBeNull();
      answers['createEventTicket'] = JSON.stringify({ error: 'Sold out' });
      // With ten of ten seats sold, the refusal is explained as sold out. With none sold, as in
      // the next step, the event gives no reason and the toast stays general.
      answers['getEvent'] = withSeats(10);
      expect(await done(claim())).toBeNull();
      answers['getEvent'] = withSeats(0);
      expect(await done(claim())).toBeNull();
      answers['createEventTicket'] = make;
      expect(await done(claim())).not.toBeNull();
      expect(made).toHaveLength(2);
      const soldOut = 'One or more of your ticket types have just sold out, try another type';
      expect(toasts()).toEqual([unanswered, soldOut, 'You failed to get these tickets, please try again', ready]);
    });

    it.each([
      ['in the same run of the app', () => undefined],
      ['after a restart', () => startApp()],
    ])('are announced %s once they are found, if all responses were lost', async (_, restart) => {
      // Keeps the working search so that it can be put back once the connection is restored.
      const { listUserTickets } = answers;
      answers['createEventTicket'] = async (variables: Variables) => (make(variables), lose());
      answers['listUserTickets'] = lose;
      expect(await done(claim())).toBeNull();
      restart();
      // The search itself fails, so nothing is known about the claim and it is kept. The next
      // check finds the tickets and announces them, and the third has no claim left to check.
      expect(await checkEarlier()).toEqual(['unknown']);
      answers['listUserTickets'] = listUserTickets;
      expect(await checkEarlier()).toEqual(['end']);
      expect(await checkEarlier()).toEqual([]);
      expect(toasts()).toEqual([unanswered, ready]);
    });

    it('are no longer looked for once the claim has certainly failed', async () => {
      answers['createEventTicket'] = lose;
      await done(claim());
      expect(await checkEarlier()).toEqual(['end']);
      // The first check came within the two minutes in which a slow claim may still create
      // tickets, so the claim was kept although nothing was found. Three more minutes pass that
      // limit: the next check still reports 'end', but also forgets the claim, in memory and in
      // the preferences.
      vi.advanceTimersByTime(3 * 60_000);
      expect(await checkEarlier()).toEqual(['end']);
      expect([await checkEarlier(), await preferences.keys()]).toEqual([[], []]);
    });

    it('are announced for each claim, even while the event is still being added for the first one', async () => {
      // Only the first call takes five seconds; later calls resolve at once with the value from
      // `beforeEach`.
      addUserToEvent.mockReturnValueOnce(new Promise((added) => setTimeout(added, 5000, true)));
      const first = claim();
      // The second claim starts a second later, while the first still waits for the event. The
      // time is part of a claim's id, so the two are kept apart.
      await vi.advanceTimersByTimeAsync(1000);
      await done(Promise.all([first, claim()]));
      expect([toasts(), addUserToEvent.mock.calls.length, await preferences.keys()]).toEqual([[ready, ready], 2, []]);
    });

    it('are not announced to the next user of the phone', async () => {
      answers['createEventTicket'] = async (variables: Variables) => (make(variables), lose());
      answers['listUserTickets'] = lose;
      const ofAnn = claim();
      // The user changes while the claim is still in progress. Its tickets exist at the backend
      // for Ann, but Ben gets neither a result nor a toast.
      store.setObject('currentUser', { id: 'ben' });
      expect(await done(ofAnn)).toBeNull();
      expect(toasts()).toEqual([]);
      answers['createEventTicket'] = make;
      expect(await done(claim())).not.toBeNull();
      expect(made.map(({ userId }) => userId)).toEqual(['ann', 'ann', 'ben', 'ben']);
    });
  });

  describe('checkTicketAvailability', () => {
    // The choice is for two of ten seats. With eight sold, 8 + 2 = 10 still fits; with nine, 9 + 2
    // = 11 is too many. Where a type is both sold out and withdrawn, the message about selling out
    // wins.
    it.each([
      ['accepts available tickets', withSeats(8), true, undefined],
      ['refuses more tickets than are left', withSeats(9), false, /for the amount you asked for, try again$/],
      [
        'refuses types that are sold out and withdrawn',
        withSeats(10, { status: 'INACTIVE' }),
        false,
        /^One or more .* just sold out/,
      ],
      ['refuses withdrawn types', withSeats(0, { status: 'INACTIVE' }), false, /are not available anymore$/],
      ['refuses types that have been removed', withSeats(0, { id: 'other' }), false, /are not available anymore$/],
      [
        'refuses tickets for a cancelled event',
        { ...withSeats(0), status: 'DELETED' },
        false,
        /are not available anymore$/,
      ],
      [
        'refuses tickets if sales are switched off',
        { ...withSeats(0), config: null },
        false,
        /are not available anymore$/,
      ],
      ['refuses tickets for a deleted event', null, false, /are not available anymore$/],
      ['returns null if the request fails', lose, null, /^There was a problem getting the ticket information/],
    ])('%s', async (_, answer, isPossible, toast) => {
      answers['getEvent'] = answer;
      // A missing result becomes null, which keeps "couldn't find out" apart from a definite no.
      expect((await done(tickets.checkTicketAvailability(event, [seat])))?.isAvailable ?? null).toBe(isPossible);
      expect(toasts()).toEqual(toast ? [expect.stringMatching(toast)] : []);
    });

    // The columns are the title, `isPaying`, the number of reads that fail, the expected result
    // and the time taken. Outside a payment one failure ends the check at once; during a payment
    // two failures are survived within six seconds.
    it.each([
      ['at once, when somebody chooses', false, 1, null, 0],
      ['three times before a payment', true, 2, true, 6000],
      ['for a quarter of a minute at most', true, 1, null, 15_000],
    ])('reads the tickets %s', async (what, isPaying, lostAnswers, isPossible, milliseconds) => {
      let reads = 0;
      answers['getEvent'] = () => {
        // The promise never settles, so only the service's own time limit of 15 seconds can end
        // the check.
        if (what.startsWith('for')) return new Promise(() => undefined);
        // With two lost answers, reads 0 and 1 fail and the third gets an event with free seats.
        return reads++ < lostAnswers ? lose() : withSeats(0);
      };
      const start = Date.now();
      const answer = await done(tickets.checkTicketAvailability(event, [seat], null, isPaying));
      expect([answer?.isAvailable ?? null, Date.now() - start]).toEqual([isPossible, milliseconds]);
      expect(toasts()).toHaveLength(isPossible ? 0 : 1);
    });

    it('updates the ticket numbers of the current event, but of no other', async () => {
      answers['getEvent'] = withSeats(8);
      store.setObject('currentEvent', { ...event, title: 'Gig' });
      // Even with no tickets chosen, the event is read and the numbers are updated: ten seats less
      // eight sold leaves two. The title stays, so the new data is merged into the current event.
      await done(tickets.checkTicketAvailability(event, []));
      expect(store.getObject('currentEvent')).toMatchObject({
        title: 'Gig',
        variations: { items: [{ ticketAvailableRemaining: 2 }] },
      });

      const other = store.setObject('currentEvent', { id: 'other' });
      await done(tickets.checkTicketAvailability(event, []));
      expect(store.getObject('currentEvent')).toEqual(other);
    });
  });

  describe('tickets of a payment', () => {
    it('are looked for every three seconds until they are found, also after a failed request', async () => {
      // Each search takes the next entry. The failed one in the middle must not end the search.
      const looks = [{ items: [] }, lose, { items: [] }, { items: [{ id: 'new' }] }];
      answers['listTicketsByPaymentIntent'] = () => {
        const look = looks.shift();
        return typeof look === 'function' ? look() : look;
      };
      const start = Date.now();
      expect(await done(tickets.checkNewTicketsAdded('pi'))).toEqual({ items: [{ id: 'new' }] });
      // Four searches in twelve seconds: the three-second wait also applies to the first one, not
      // just between searches.
      expect(Date.now() - start).toBe(12_000);
      expect(toasts()).toEqual([]);
      expect(addUserTickets).toHaveBeenCalledExactlyOnceWith([{ id: 'new' }]);

      // The form that searches shows the outcome itself. Any other search shows a toast.
      answers['listTicketsByPaymentIntent'] = lose;
      await done(tickets.searchTicketsByPaymentIntent('pi'));
      expect(toasts()).toEqual([expect.stringMatching(notFound)]);
    });

    it('are given up after ten attempts, or when another user has signed in', async () => {
      answers['listTicketsByPaymentIntent'] = { items: [] };
      expect(await done(tickets.checkNewTicketsAdded('pi'))).toBeNull();
      expect(sent).toHaveLength(10);
      const search = tickets.checkNewTicketsAdded('pi');
      // The user changes during the wait before the first search, so no request goes out and the
      // count stays at ten.
      store.setObject('currentUser', { id: 'ben' });
      expect(await done(search)).toBeNull();
      expect(sent).toHaveLength(10);
    });
  });

  describe('fetchTicket', () => {
    // `listed` and `opened` are the same ticket with different fields, so that a merge of the two
    // can be told from a replacement.
    const listed = { id: 'a', userId: 'ann', variation: 'Seat' };
    const opened = { id: 'a', userId: 'ann', bookingReference: 'ZT-1', eventStartTimestamp: event.dateTime };
    const open = (id: string) => done(tickets.fetchTicket(id));
    const list = (...items: Ticket[]) => store.setList('userTickets', { items, nextToken: 'more' }, true);

    it('saves the ticket for offline use', async () => {
      answers['getTicket'] = opened;
      list(listed, { id: 'b' });
      expect(await open('a')).toEqual(opened);
      // The merged ticket has the new booking reference and still has its `variation`. Its place
      // in the list and the `nextToken` for further pages are kept as well.
      expect(store.getList('userTickets')).toEqual({
        items: [{ ...listed, ...opened }, { id: 'b' }],
        nextToken: 'more',
      });

      // Without a connection, the saved copy is returned. Ticket 'c' was never saved, so the
      // caller gets the error type instead, and no toast appears.
      answers['getTicket'] = lose;
      expect(await open('a')).toMatchObject({ bookingReference: 'ZT-1', variation: 'Seat' });
      expect(await open('c')).toBe('NETWORK');
      expect(toasts()).toEqual([]);
    });

    it('adds the ticket to the saved tickets if no list is loaded yet', async () => {
      answers['getTicket'] = opened;
      await open('a');
      // `addUserTickets` is a mock, so the call is checked here and not the resulting list.
      expect(addUserTickets).toHaveBeenCalledExactlyOnceWith([opened]);
    });

    it('removes a deleted ticket from the list and shows a toast', async () => {
      answers['getTicket'] = null;
      list(listed, { id: 'b' });
      expect(await open('a')).toBeNull();
      expect(store.getList('userTickets')?.items).toEqual([{ id: 'b' }]);
      expect(toasts()).toEqual(['This ticket is not available anymore.']);
    });

    it.each(['INACTIVE', 'DELETED'] as const)(
      'removes all copies on the phone of a ticket that has become %s',
      async (status) => {
        // The event's id is the end of the key `userTickets-jazz`. The test doesn't pass that key
        // to `fetchTicket`, so the list has to be found through the ticket's event.
        const jazz = { ...listed, event: { id: 'jazz', dateTime: event.dateTime } };
        const saved = () => firstValueFrom(store.getDataFromLocalDb('userTickets-jazz', 'list'));
        store.setStoreData('userTickets-jazz', { items: [jazz, { ...jazz, id: 'b' }], nextToken: null });
        list(jazz);
        answers['getTicket'] = { ...jazz, status };
        expect(await open('a')).toMatchObject({ status });
        // Waits because the copy in the local database may be removed only after `fetchTicket` has
        // returned. Ticket 'b' of the same event must remain.
        await vi.waitFor(async () => expect((await saved())?.items.map(({ id }) => id)).toEqual(['b']));
        expect(store.getList('userTickets')?.items).toEqual([]);
        expect(toasts()).toEqual([]);
      },
    );

    it("finds a ticket in its event's saved list, and removes it there once it is deleted", async () => {
      // Hides the outer `open` to name the lists in which to look for the ticket. The first of
      // them holds only 'b', so the saved copy has to come from the second.
      const open = () => done(tickets.fetchTicket('a', ['userTickets', 'userTickets-jazz']));
      list({ id: 'b' });
      store.setList('userTickets-jazz', { items: [listed], nextToken: null }, true);
      answers['getTicket'] = lose;
      expect(await open()).toEqual(listed);
      expect(toasts()).toEqual([]);

      answers['getTicket'] = null;
      expect(await open()).toBeNull();
      expect(store.getList('userTickets-jazz')?.items).toEqual([]);
    });

    it("adds the ticket to its owner's list, but not to another user's", async () => {
      answers['getTicket'] = opened;
      list({ id: 'b' });
      await open('a');
      // The ticket belongs to 'ann' and is put at the front of her list. After the switch to
      // 'ben', opening the same ticket leaves his list as it was.
      expect(store.getList('userTickets')?.items).toEqual([opened, { id: 'b' }]);
      store.setObject('currentUser', { id: 'ben' });
      list({ id: 'b' });
      await open('a');
      expect(store.getList('userTickets')?.items).toEqual([{ id: 'b' }]);
    });
  });
});
