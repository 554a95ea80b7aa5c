/*
 * Tests the search for venues that are open now, against a small imitation of the backend and a
 * fixed clock. The imitation only finds venues by the hour at which they open or close on one day,
 * so `findOpenPlaces` has to work out from such answers which venues are open. The tests cover
 * hours past midnight, paging, time zones, sorting and failures.
 */
import type { Entity } from 'app/api/models/entity';
import type { OpenHours } from 'app/api/models/opening-hours';
import type { PagedList } from 'app/api/models/paged-list';
import type { DayFilter, SearchPlacesInput } from 'app/api/models/search-inputs';
import { findOpenPlaces } from './open-places';

/**
 * Hours are decimal, so 0.5 is 00:30. A closing hour below the opening hour is on the next day:
 * `daily(20, 4)` is open from 20:00 to 04:00.
 */
const daily = (open: number, close: number): OpenHours => {
  const day = { open, close };
  return { monday: day, tuesday: day, wednesday: day, thursday: day, friday: day, saturday: day, sunday: day };
};
const fullDay = { fullDay: true };

/** In the order of the backend, the cheapest first. */
const venues = [
  { id: 'club', price: 1, openHours: daily(20, 4) },
  { id: 'café', price: 1, openHours: daily(7, 15) },
  { id: 'hotel', price: 2, openHours: { thursday: fullDay, friday: fullDay } },
  { id: 'diner', price: 2, openHours: daily(11, 22) },
  { id: 'bar', price: 3, openHours: daily(17, 2) },
  { id: 'bakery', price: 3, openHours: daily(0.5, 12) },
  { id: 'garage', price: 4, openHours: { thursday: { open: 18, close: 6 }, friday: fullDay } },
] as Entity[];

/** Acts as the backend: finds venues that open or close on a day between two hours, in pages of two. */
function request({ filter, nextToken }: SearchPlacesInput): Promise<PagedList<Entity>> {
  const { day, type, gte, lte } = filter!.dayFilter as DayFilter & { day: keyof OpenHours };
  const found = venues.filter(({ openHours }) => {
    const { open, close, fullDay } = openHours?.[day] ?? {};
    // A search for closing hours up to 24 treats closing after midnight as 24. The bar, open from
    // 17 to 2, then matches as 24, but as 2 in a search with a lower limit.
    const hour = type === 'close' && lte === 24 && close! < open! ? 24 : { open, close }[type]!;
    // A venue open all day matches any range of hours, so several requests can return the same
    // one.
    return fullDay || (hour >= gte && hour <= lte);
  });
  const start = Number(nextToken ?? 0);
  // The token is the index of the next venue. Five matches give the tokens "2" and "4", then null.
  const next = start + 2 < found.length ? `${start + 2}` : null;
  return Promise.resolve({ items: found.slice(start, start + 2), nextToken: next });
}

const cheapestFirst: SearchPlacesInput = { limit: 2, sort: { field: 'price', direction: 'asc' } };

describe('findOpenPlaces', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it.each([
    ['01:00', ['club', 'hotel', 'bar', 'bakery', 'garage']],
    ['05:00', ['hotel', 'bakery', 'garage']],
    ['10:00', ['café', 'hotel', 'bakery', 'garage']],
    ['16:00', ['hotel', 'diner', 'garage']],
    ['21:00', ['club', 'hotel', 'diner', 'bar', 'garage']],
    ['23:30', ['club', 'hotel', 'bar', 'garage']],
  ])('finds every open venue once at %s', async (time, open) => {
    vi.setSystemTime(new Date(`2026-05-15T${time}`)); // a Friday
    const found: unknown[] = [];
    let nextToken: string | null | undefined;
    do {
      const page = (await findOpenPlaces({ ...cheapestFirst, nextToken }, {}, request)) as PagedList<Entity>;
      found.push(...page.items.map(({ id }) => id));
      nextToken = page.nextToken;
      // Only the last page may have fewer venues than the limit of 2.
      if (nextToken) expect(page.items.length).toBeGreaterThanOrEqual(2);
    } while (nextToken);
    // Sorting ignores the order but keeps duplicates, so a venue found twice fails the test.
    expect(found.sort()).toEqual(open.sort());
  });

  it('uses the time zone of the place, not that of the phone', async () => {
    const location = { lat: 40.73, lon: -73.99 };
    // This is 09:00 in UTC. A phone in that zone would wrongly add the café, which opens at 7.
    vi.setSystemTime(new Date('2026-05-15T05:00-04:00'));
    const inNewYork = async (input: SearchPlacesInput) => {
      const page = await request(input);
      return { ...page, items: page.items.map((venue) => ({ ...venue, location })) };
    };
    const found = (await findOpenPlaces({ limit: 9 }, { location }, inNewYork)) as PagedList<Entity>;
    expect(found.items.map(({ id }) => id).sort()).toEqual(['bakery', 'garage', 'hotel']);
  });

  it('sorts venues as the search asks, even if some are open since last evening', async () => {
    vi.setSystemTime(new Date('2026-05-15T01:00'));
    const { items } = (await findOpenPlaces({ ...cheapestFirst, limit: 9 }, {}, request)) as PagedList<Entity>;
    // The club and the bar have been open since Thursday evening, yet must be sorted in among the
    // others: club 1, hotel 2, bar and bakery 3, garage 4.
    expect(items.map(({ price }) => price)).toEqual([1, 2, 3, 3, 4]);
  });

  it('stops after an empty page, even if that has a token', async () => {
    // Only the first call gets a page; another one would get undefined.
    const emptyOnce = vi.fn().mockResolvedValueOnce({ items: [], nextToken: 'more' });
    vi.setSystemTime(new Date('2026-05-15T10:00'));
    expect(await findOpenPlaces(cheapestFirst, {}, emptyOnce)).toEqual({ items: [], nextToken: null });
  });

  it('returns the failure if one of several requests fails', async () => {
    vi.setSystemTime(new Date('2026-05-15T01:00'));
    // Just the request for Friday fails. Venues found for the other day must not come back as if
    // they were the full result.
    const failing = (input: SearchPlacesInput) =>
      input.filter?.dayFilter?.day === 'friday' ? Promise.resolve('NETWORK' as const) : request(input);
    expect(await findOpenPlaces(cheapestFirst, {}, failing)).toBe('NETWORK');
  });
});
