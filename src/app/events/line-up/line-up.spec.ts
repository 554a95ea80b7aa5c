/*
 * Checks how line-ups are sorted, previewed, searched and grouped by weekday, and when they count
 * as over, with slots placed by the hour from one fixed Friday. The tests set the clock before
 * they call the helpers, because the results depend on which slot is playing at that moment. Most
 * results are reduced to a string of titles, so that one comparison covers both content and order.
 */
import { TestBed } from '@angular/core/testing';
import type { Timeslot } from 'app/api/models/timeline';
import { dayjs } from 'app/core/utils/helpers/dates';
import { isPastTimeline } from './is-past-timeline';
import { lineUpLists } from './line-up-lists';
import { lineupOrder, nextSlots } from './lineup-order';
import { routeAddress } from './route-address';
import { slotStatus } from './slot-status';
import { TimelineSectionComponent } from './timeline-section.component';

// Without fake timers, `setSystemTime` replaces only the date. Restoring it here keeps one test's
// hour out of the next test.
afterEach(() => vi.useRealTimers());

const friday = dayjs('2026-03-06T00:00');
/**
 * Compares with undefined because hour 0 is a valid time. Hours may exceed 24 or be fractions:
 * 20.5 is Friday 20:30, and 44 is Saturday 20:00.
 */
const at = (hour?: number) => (hour === undefined ? null : friday.add(hour, 'hour').toISOString());

/** A slot with its title. The start and the end are in hours since Friday 00:00. */
const slot = (title: string, from?: number, to?: number, more: Timeslot = {}): Timeslot => ({
  id: title,
  title,
  startDate: at(from),
  endDate: at(to),
  ...more,
});
const titles = (slots: Timeslot[]) => slots.map(({ title }) => title).join(' ');

const evening = [slot('c', 20, 22), slot('a', 18, 19), slot('b', 19, 21)];

// A slot moves to the front only between the first start and the end of the slot that starts last.
// At 21:00 in the fourth case, b still plays, but c, the last to start, ended at 20:00, so the
// order stays a b c. The slot "?" sorts last and has no end, so c stays in its place there, too.
it.each([
  { what: 'before the first', hour: 17, slots: evening, order: 'a b c' },
  { what: 'while two play', hour: 20.5, slots: evening, order: 'b a c' },
  { what: 'after the last', hour: 23, slots: evening, order: 'a b c' },
  {
    what: 'when the last to start is over',
    hour: 21,
    slots: [slot('a', 17, 18), slot('b', 18, 26), slot('c', 19, 20)],
    order: 'a b c',
  },
  {
    what: 'with a slot at an unknown time',
    hour: 20.5,
    slots: [slot('c', 20, 22), slot('?'), slot('a', 18, 19)],
    order: 'a c ?',
  },
  { what: 'without times', hour: 20, slots: [slot('b'), slot('a', 19, 21)], order: 'b a' },
  { what: 'without slots', hour: 20, slots: null, order: '' },
])('$what, sorts the slots as "$order" without changing the record', ({ hour, slots, order }) => {
  vi.setSystemTime(at(hour)!);
  // The copy reveals a sort in place, which would reorder the caller's array.
  const before = structuredClone(slots);
  expect(titles(lineupOrder(slots))).toBe(order);
  expect(slots).toEqual(before);
});

// At 19:30, b is playing and a is over, which leaves b and c. At 21:30 only c is left, so the
// preview is shorter than 2. At hour 30 all are over, and the preview falls back to the first two.
it.each([
  { hour: 0, next: 'a b' },
  { hour: 18.5, next: 'a b' },
  { hour: 19.5, next: 'b c' },
  { hour: 21.5, next: 'c' },
  { hour: 30, next: 'a b' },
])('starts the preview at hour $hour with $next', ({ hour, next }) => {
  vi.setSystemTime(at(hour)!);
  expect(titles(nextSlots([slot('b', 19, 20), slot('a', 18, 19), slot('c', 21, 22)], 2))).toBe(next);
});

// A slot without an end counts as inactive once its start has passed, since nothing tells how long
// it plays.
it.each([
  { what: 'a slot from 19:00 to 21:00', from: 19, to: 21, status: 'PENDING' },
  { what: 'a slot from 17:00 to 19:00', from: 17, to: 19, status: 'ACTIVE' },
  { what: 'a slot from 16:00 to 17:00', from: 16, to: 17, status: 'INACTIVE' },
  { what: 'a slot from 17:00 without an end', from: 17, status: 'INACTIVE' },
  { what: 'a slot without a start', to: 19, status: null },
])('at 18:00, the status of $what is $status', ({ from, to, status }) => {
  vi.setSystemTime(at(18)!);
  expect(slotStatus(slot('a', from, to))).toBe(status);
});

describe('lineUpLists', () => {
  // The starts lie between hours 20 and 64. That is a span of 44 hours, enough for weekdays.
  const weekend = [
    slot('Sunday Choir', 64, 65),
    slot('Friday Choir', 20, 21, { genres: ['Gospel'] }),
    slot('Café Joe', 40, 41),
    slot('Late Choir', 46, 47),
  ];
  /** Returns a text for each stage, such as "Friday: a b Saturday: c". */
  const shown = (...[timelines, ...more]: Parameters<typeof lineUpLists>) =>
    lineUpLists(timelines, ...more).map(({ rows }) =>
      rows.map(({ slot, weekday }) => (weekday ? `${weekday}: ${slot.title}` : slot.title)).join(' '),
    );

  beforeEach(() => vi.setSystemTime(at(0)!));

  // The span is measured before the search, so even a single match keeps its weekday. The search
  // ignores case, outer spaces and accents, and includes genres. "title" finds nothing, because
  // property names aren't searched.
  it.each([
    { term: '', all: 'Friday: Friday Choir Saturday: Café Joe Late Choir Sunday: Sunday Choir' },
    { term: 'choir ', all: 'Friday: Friday Choir Saturday: Late Choir Sunday: Sunday Choir' },
    { term: 'gospel', all: 'Friday: Friday Choir' },
    { term: 'cafe', all: 'Saturday: Café Joe' },
    { term: 'title', all: '' },
  ])('shows the weekdays of the slots that match "$term"', ({ term, all }) => {
    expect(shown([{ timeslots: weekend }], term)).toEqual([all]);
  });

  // Starts at hours 20 and 44 are exactly 24 hours apart, which is enough; 20 and 43 are not. In
  // the last case the first stage spans only an hour, but all stages are measured together.
  it.each([
    { what: 'a day on one stage', stages: [[slot('b', 44, 45), slot('a', 20, 21)]], lists: ['Friday: a Saturday: b'] },
    { what: 'less than a day', stages: [[slot('b', 43, 45), slot('a', 20, 21)]], lists: ['a b'] },
    {
      what: 'a day on all stages together',
      stages: [[slot('b', 44, 45), slot('a', 43, 44)], [slot('c', 20, 21)], []],
      lists: ['Saturday: a b', 'Friday: c', ''],
    },
  ])('shows weekdays only from a day on: the line-up takes $what', ({ stages, lists }) => {
    expect(
      shown(
        stages.map((timeslots) => ({ timeslots })),
        '',
      ),
    ).toEqual(lists);
    // Only a weekday puts a colon in these texts, so its absence shows that hidden times also hide
    // the weekdays.
    expect(
      shown(
        stages.map((timeslots) => ({ timeslots, hideTimes: true })),
        '',
      ).join(),
    ).not.toContain(':');
  });

  it('keeps the days in order while an act is playing, but puts that act first on a single evening', () => {
    // Late Choir is playing now. Moving it to the top would put Saturday above Friday, so lists
    // with weekdays are sorted by start alone.
    vi.setSystemTime(at(46.5)!);
    expect(shown([{ timeslots: weekend }], '')[0]).toMatch(/^Friday: .* Saturday: .* Late Choir Sunday: /);
    expect(shown([{ timeslots: [slot('a', 45, 46), slot('b', 46, 47)] }], '')).toEqual(['b a']);
  });
});

// A missing end keeps a line-up from being over, and so do hidden times. A line-up without slots
// counts as over.
it.each([
  { what: 'all have ended', timelines: [[slot('a', 10, 11)], [slot('b', 11, 12)]], isPast: true },
  { what: 'one is to come', timelines: [[slot('a', 10, 11)], [slot('b', 19, 20)]], isPast: false },
  { what: 'one has no end', timelines: [[slot('a', 10, 11), slot('b', 11)]], isPast: false },
  { what: 'there are no slots', timelines: [[]], isPast: true },
  { what: 'its times are hidden', timelines: [[slot('a', 10, 11)]], hideTimes: true, isPast: false },
])('counts a line-up as over when $what: $isPast', ({ timelines, hideTimes, isPast }) => {
  vi.setSystemTime(at(18)!);
  expect(isPastTimeline(timelines.map((timeslots) => ({ timeslots, hideTimes })))).toBe(isPast);
});

it("shows the date in the event's time zone in the preview", async () => {
  // The slot starts at 18:00 on 7 March in New York, but at 01:00 on 8 March at the event. The
  // expected date therefore can't come from the device's zone.
  vi.stubEnv('TZ', 'America/New_York');
  vi.setSystemTime('2026-03-06T12:00Z');
  const timeslots = [{ title: 'Late Choir', startDate: '2026-03-08T01:00+02:00', startTime: '01:00' }];
  const section = TestBed.createComponent(TimelineSectionComponent);
  section.componentRef.setInput('event', { location: { lat: -33.92, lon: 18.42 }, timelines: [{ timeslots }] });
  await section.whenStable();
  // Runs before the assertion, so that a failed one doesn't leave the zone set for later tests.
  vi.unstubAllEnvs();
  expect((section.nativeElement as HTMLElement).textContent).toContain('8 March · 1:00am');
});

it("builds a route from slot to slot, with the event's place for slots without their own", () => {
  vi.setSystemTime(at(0)!);
  const pier = { lat: -33.9, lon: 18.42 };
  const slots = [slot('b', 20, 21), slot('a', 18, 19, { location: pier }), slot('c', 21, 22)];
  const address = (stops: string) => `https://www.google.com/maps/dir/${stops}/?navigate=yes&zoom=17`;
  // b and c both use the event's place, which appears as one stop.
  expect(routeAddress(slots, { lat: 1, lon: 2 })).toBe(address('-33.9,18.42/1,2'));
  expect(routeAddress(slots)).toBe(address('-33.9,18.42'));
  expect(routeAddress([slot('a', 18, 19)])).toBeNull();
});
