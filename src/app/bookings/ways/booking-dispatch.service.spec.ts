/*
 * Follows a tap on a booking button up to the one thing it opens: a form, a browser page, an
 * e-mail, a call or a toast. Only the edges are replaced: `send` stands for the server, and
 * recorders for the feedback and link services write each call into the shared list `calls`. The
 * code between them, which loads the venue and chooses the way to book, is real. A test sets the
 * server's answer, calls `setUp` once, books, and then compares `calls`.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { GraphqlClient } from 'app/api/graphql-client';
import type { BookingConfig } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { UsageService } from 'app/core/utils/usage.service';
import type { DashboardSubscriber } from 'app/following/dashboard/dashboard-subscriber';
import { FollowActionsService } from 'app/following/dashboard/follow-actions.service';
import { PlaceLinksService } from 'app/places/list/place-links.service';
import { VenueActionsService } from 'app/venue/entity/venue-actions.service';
import { BookingDispatchService } from './booking-dispatch.service';

const email = 'hello@example.com';
const publisher = { phone: '3' };
const params = { guests: '4' };
/**
 * Matches only the recipient, so the wording of the e-mail can change without breaking these
 * tests.
 */
const enquiryTo = (address: string) => expect.objectContaining({ to: [address] });

describe('BookingDispatchService', () => {
  const calls: unknown[][] = [];
  const send = vi.fn();
  const answer = (getEntity: Entity | null) => send.mockResolvedValue({ data: { getEntity } });
  /** Records each call, and returns the value that the test gives for that method. */
  const recorder = (answers: Record<string, unknown> = {}) =>
    new Proxy(answers, {
      // Any property that is read becomes a method, so the fakes need no list of methods. A method
      // without a given answer returns undefined, which the service counts as opened, because only
      // `false` means that nothing was.
      get:
        (_, name) =>
        (...given: unknown[]) => {
          // The service uses the result of `whileLoading` as the venue, so the callback has to
          // run. The overlay isn't recorded, which keeps `calls` the same for fast and slow
          // loading.
          if (name === 'whileLoading') return (given[1] as () => unknown)();
          calls.push([name, ...given]);
          return answers[name as string];
        },
    });

  function setUp(answers?: Record<string, unknown>): BookingDispatchService {
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: AnalyticsService, useValue: { trackEvent: () => undefined } },
        { provide: UsageService, useValue: { addVenueCount: () => undefined } },
        ...[FeedbackService, LinksService].map((provide) => ({ provide, useFactory: () => recorder(answers) })),
      ],
    });
    return TestBed.inject(BookingDispatchService);
  }

  beforeEach(() => {
    // The recorders hold on to this array, so it is emptied in place.
    calls.length = 0;
    vi.spyOn(console, 'error').mockReturnValue();
    send.mockReset();
  });

  afterEach(() => vi.useRealTimers());

  // Each row gives the venue and booking settings that the server returns, and the single call
  // expected from them. The three phone rows with numbers show the order: the booking number, then
  // the venue's, then the publisher's.
  it.each<[string, Entity, BookingConfig, unknown[]]>([
    [
      'the page of a partner',
      {},
      { bookingProvider: 'DESIGNMYNIGHT', bookingProviderUsername: '42' },
      ['openBrowser', expect.stringContaining('venue_id=42&num_people=4&')],
    ],
    [
      'email to the address for bookings',
      { email },
      { type: 'EMAIL', bookingEmails: ['table@example.com'] },
      ['shareEmail', enquiryTo('table@example.com')],
    ],
    [
      "email to the venue's own address",
      { email },
      { type: 'EMAIL', bookingEmails: [] },
      ['shareEmail', enquiryTo(email)],
    ],
    [
      'phone with the number for bookings',
      { phone: '2', publisher },
      { type: 'PHONE', bookingPhoneNumber: '1' },
      ['dialNumber', '1'],
    ],
    ["phone with the venue's own number", { phone: '2', publisher }, { type: 'PHONE' }, ['dialNumber', '2']],
    ["phone with the business's number", { publisher }, { type: 'PHONE' }, ['dialNumber', '3']],
    [
      'phone, but shows a toast if there is no number',
      {},
      { type: 'PHONE' },
      ['showToast', "We don't have a phone number for this place.", { duration: 3000 }],
    ],
    ["the app's form", {}, { bookingProvider: 'ZELK' }, ['openModal', 'booking', expect.anything(), undefined]],
    [
      "the provider's page",
      {},
      { bookingProvider: 'OPENTABLE' },
      ['openModal', 'booking', expect.anything(), 'large-overlay-modal'],
    ],
  ])('even if the page has stale data, books by %s', async (_, venue, bookingConfig, call) => {
    answer({ ...venue, config: { canBook: true, bookingConfig } });
    // The place passed in has an old website, but the expected calls come from the loaded record.
    // Because `params` are given, ways outside the app's own form ask first, so the alert is
    // answered with yes.
    await setUp({ presentYesNoAlert: true }).bookVenue({ id: 'bar', bookingUrl: 'https://example.com/old' }, params);
    // The question is left out here, since the app's own form opens without one.
    expect(calls.filter(([name]) => name !== 'presentYesNoAlert')).toEqual([call]);
  });

  // The alert is refused, so for outside ways the question must be the only call. The app's own
  // form must open without asking.
  it.each<[string, Entity, string]>([
    ['the partner', { config: { bookingConfig: { bookingProvider: 'DESIGNMYNIGHT' } } }, 'presentYesNoAlert'],
    ['a website', { bookingUrl: 'https://example.com' }, 'presentYesNoAlert'],
    ['an e-mail', { config: { bookingConfig: { type: 'EMAIL' } } }, 'presentYesNoAlert'],
    ['a call', { config: { bookingConfig: { type: 'PHONE' } } }, 'presentYesNoAlert'],
    ["a provider's page", { config: { bookingConfig: { bookingProvider: 'TOCK' } } }, 'presentYesNoAlert'],
    ["the app's own form", { config: { canBook: true } }, 'openModal'],
  ])('a link to %s asks first, unless the booking stays in the app', async (_, venue, first) => {
    answer(venue);
    await setUp({ presentYesNoAlert: false }).bookVenue({ id: 'bar' }, params);
    expect(calls.map(([name]) => name)).toEqual([first]);
  });

  it.each([
    [true, 'gets your name'],
    [false, 'The booking page of the venue opens.'],
  ])('tells the user which data the partner gets (signed in: %s)', async (isSignedIn, told) => {
    answer({ config: { bookingConfig: { bookingProvider: 'DESIGNMYNIGHT' } } });
    const bookings = setUp({ presentYesNoAlert: false });
    TestBed.inject(StoreService).setKey('authenticated', isSignedIn);
    await bookings.bookVenue({ id: 'bar' }, params);
    // A recorded call starts with the method's name, followed by its arguments, so index 2 is the
    // message after the title.
    expect(calls[0][2]).toContain(told);
  });

  // The rows are built before `setUp` runs, so each callback injects its service only when it is
  // called.
  it.each<[string, (place: Entity) => unknown]>([
    ['a card', (place) => TestBed.inject(PlaceLinksService).onPlaceCardEvent('BOOKING', place)],
    [
      "a followed venue's page",
      (entity) => TestBed.inject(FollowActionsService).book({ entity } as DashboardSubscriber),
    ],
    ['a public list', (place) => TestBed.inject(BookingDispatchService).bookVenue(place)],
  ])('opens the table form from %s, with the complete venue', async (_, book) => {
    const venue = {
      id: 'bar',
      maxBookingLimit: 6,
      bookingTables: { items: [{ id: 'corner' }], nextToken: null },
      config: { canBook: true, bookingConfig: { type: 'BOOKING' } },
    } as const satisfies Entity;
    answer(venue);
    setUp();
    // The given place has no tables. Only the loaded record leads to `booking-system-modal`, so
    // the expected call also proves that the form receives that record.
    void book({ id: 'bar', config: { canBook: true } });
    // The entry points may not return a promise for the booking, so the test waits for the
    // recorded call instead.
    await vi.waitFor(() => expect(calls).toHaveLength(1));
    expect(calls).toEqual([['openModal', 'booking-system-modal', { place: venue }, undefined]]);
  });

  const open = { id: 'bar', title: 'Bar', config: { canBook: true } };

  it("opens the form at once from a venue's page, except after a refusal or for a venue with a website", async () => {
    answer(open);
    const bookings = setUp({ openBrowser: true });
    const page = TestBed.inject(VenueActionsService);
    await page.dispatchVenueBooking(open);
    // The form belongs to the app and the page's record is complete, so nothing is loaded.
    expect(send).not.toHaveBeenCalled();
    expect(calls).toEqual([['openModal', 'booking', { place: open }, undefined]]);

    // A venue with a website is loaded even from its own page, because only the app's form may
    // skip that step.
    await page.dispatchVenueBooking({ id: 'grill', bookingUrl: 'https://example.com/old' });
    expect(send).toHaveBeenCalledTimes(1);
    // Without a venue, `bookAnew` just shows a toast and remembers the id. It loads nothing, so
    // the next tap on the same venue accounts for the second request.
    await bookings.bookAnew(open, null);
    await page.dispatchVenueBooking(open);
    expect(send).toHaveBeenCalledTimes(2);
  });

  const noMore = ['showToast', 'Bar no longer takes bookings.', { duration: 5000 }];

  // Each row gives the server's answer, the place that was tapped and the expected call. The last
  // two rows both return an empty `config`: the result differs because `open` took bookings
  // before, while the other place didn't.
  it.each<[string, Entity | null, Entity, unknown[]]>([
    ['shows a toast if the venue was deleted', null, open, noMore],
    ['shows a toast if the venue is marked as deleted', { ...open, status: 'DELETED' }, open, noMore],
    ['shows a toast if the venue no longer takes bookings', { ...open, config: {} }, open, noMore],
    [
      'opens the form if the venue has never said whether it takes bookings',
      { config: {} },
      { id: 'bar' },
      ['openModal', 'booking', expect.anything(), undefined],
    ],
  ])('%s', async (_, venue, place, call) => {
    answer(venue);
    await setUp().bookVenue(place);
    expect(calls).toEqual([call]);
  });

  // After a failed load the known record is good enough for a call, but not for the app's form.
  it.each<[string, Entity, unknown[]]>([
    ['calls the known number', { phone: '2', config: { bookingConfig: { type: 'PHONE' } } }, ['dialNumber', '2']],
    ['shows an error instead of the form', open, ['showToast', 'No internet has been detected!', { duration: 3000 }]],
  ])("%s if the venue can't be loaded", async (_, place, call) => {
    send.mockRejectedValue({ errors: [{ message: 'Network Error' }] });
    await setUp().bookVenue(place);
    expect(calls).toEqual([call]);
  });

  // The website opens within 4 seconds: the overlay appears after 0.4 and the wait ends 3 seconds
  // later. A form may wait longer, so its row advances 16 seconds.
  it.each<[string, Entity, number, unknown[]]>([
    ['its website, while the browser still allows it', { bookingUrl: 'https://example.com' }, 4, ['openBrowser']],
    ['no form, but shows an error', { config: open.config }, 16, ['showToast', 'No internet has been detected!']],
  ])('if the venue loads slowly, opens %s', async (_, place, seconds, call) => {
    vi.useFakeTimers();
    send.mockReturnValue(new Promise(() => undefined));
    // Not awaited, because the booking can't finish until the fake clock moves.
    void setUp({ openBrowser: true }).bookVenue({ id: 'bar', ...place });
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    // Compares only as many items as the row lists, which leaves out the address and the toast's
    // options.
    expect(calls.map((made) => made.slice(0, call.length))).toEqual([call]);
  });

  it('opens once on a double tap, and not after the user has left the page', async () => {
    let arrive!: () => void;
    const arrival = new Promise<void>((resolve) => (arrive = resolve));
    send.mockReturnValue(arrival.then(() => ({ data: { getEntity: open } })));
    const bookings = setUp();
    // The second call starts while the first is still waiting for the server, so it ends without
    // opening anything.
    const taps = [bookings.bookVenue(open), bookings.bookVenue(open)];
    arrive();
    await Promise.all(taps);
    expect(calls).toHaveLength(1);

    const third = bookings.bookVenue(open);
    // `bookVenue` has already noted the current view, since it runs that far before its first
    // wait. The click and the new URL therefore come after the note but before the venue is used.
    document.body.click();
    vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue('/tabs');
    await third;
    expect(calls).toHaveLength(1);
  });

  it('counts nothing if the user cancels at the notice', async () => {
    answer({ bookingUrl: 'https://example.com/book' });
    // `openBrowser` answers `false`, so `dispatch` returns null and skips the tracking. No
    // `params` are given, so there is no earlier question.
    expect(await setUp({ openBrowser: false }).dispatch({ id: 'bar' })).toBeNull();
  });
});
