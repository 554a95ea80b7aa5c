/*
 * Checks how a search turns into a backend filter and how long its date lasts. One test gives
 * `filterOf` different kinds of places. The other takes a search through `applyFilters`,
 * `filtersInForce` and `stillAhead` while it moves a faked clock, since date windows depend on the
 * current time.
 */
import type { ActiveCity } from 'app/location/city.model';
import { noFilters } from 'app/search/search-filter-modal/search-filter-values';
import { type EventSearch, applyFilters, filterOf, filtersInForce, stillAhead, unfiltered } from './event-search';

const location = { lat: -33.9, lon: 18.4 };

describe('event search', () => {
  beforeEach(() => vi.useFakeTimers({ now: new Date('2026-05-20T20:40') }));
  afterEach(() => vi.useRealTimers());

  // A point is searched with `km` 25 around the user and 7 otherwise. A whole city gets a null
  // location although its row has one, and `around` wins over the city.
  it.each<[string, ActiveCity, Partial<EventSearch>, object]>([
    [
      "the user's surroundings",
      { title: 'around me', displayTitle: 'Durban', location },
      {},
      { city: null, location, km: 25 },
    ],
    [
      'a city',
      { title: 'Cape Town', areas: [{ title: 'Gardens' }], location },
      {},
      { city: 'Cape Town', location: null },
    ],
    ['an area', { title: 'Gardens', parentCity: 'Cape Town', location }, {}, { city: 'Cape Town', location, km: 7 }],
    [
      'a place from the web',
      { title: 'Table Mountain', isFromGoogle: true, location },
      {},
      { city: null, location, km: 7 },
    ],
    ['the area between friends', { title: 'Cape Town' }, { around: location }, { city: null, location, km: 7 }],
  ])('searches in %s', (_, city, search, where) => {
    expect(filterOf({ ...unfiltered, ...search }, city)).toMatchObject(where);
  });

  it('keeps a date until the user chooses another one, or until it is over', () => {
    const dateData = { when: 'Custom', start: '2026-05-21T00:00:00' } as const;
    const chosen = applyFilters(unfiltered, { ...noFilters, categories: ['Jazz'], dateData });
    expect(filtersInForce(chosen, null)).toMatchObject({ currentDaySelected: 'Custom', customDate: dateData.start });
    // A null `dateData` spreads nothing, so the date stays while the categories are replaced.
    const without = applyFilters(chosen, { ...noFilters, dateData: null });
    expect(without).toMatchObject({ when: 'Custom', date: dateData.start, categories: [] });

    // At 1:00 on the 22nd the search for the 21st still counts, and the same object comes back; by
    // 9:00 it is over.
    vi.setSystemTime(new Date('2026-05-22T01:00'));
    expect(stillAhead(without, null)).toBe(without);
    vi.setSystemTime(new Date('2026-05-22T09:00'));
    expect(stillAhead(without, null)).toEqual(unfiltered);
    expect(applyFilters(chosen, noFilters)).toEqual(unfiltered);
  });
});
