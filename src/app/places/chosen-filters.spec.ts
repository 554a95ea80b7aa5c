import type { PlaceSearch } from 'app/search/places/place-search.model';
import { type SearchFilterValues, noFilters, priceRange } from 'app/search/search-filter-modal/search-filter-values';
import { applyFilters, chooseCategory, clearFilters, filtersInForce, isOutdated, removeFilter } from './chosen-filters';

const answer: SearchFilterValues = {
  price: '2',
  order: 'location',
  categories: ['Restaurants'],
  subCategories: ['Sushi'],
  cuisine: 'Japanese',
  dietryOption: 'Halal',
  dateData: null,
  acceptWalkIns: true,
  distance: 12,
  rewardVenue: true,
  outdoorArea: true,
  openLate: false,
  priceRange,
  vibe: 'Chilled',
  openNow: true,
};
const before: PlaceSearch = {
  filters: { city: 'Cape Town', tags: ['sunset'], studentDiscount: true, km: 3 },
  sort: null,
};

describe('filters of the places tab', () => {
  it('make a search, and are passed back to the modal unchanged', () => {
    const search = applyFilters(before, answer, true);
    expect(search).toEqual({
      filters: {
        city: 'Cape Town',
        tags: ['sunset'],
        categories: ['Restaurants'],
        subCategories: ['Sushi'],
        price: '2',
        cuisine: 'Japanese',
        dietryOption: 'Halal',
        rewardVenue: true,
        outdoorArea: true,
        acceptWalkIns: true,
        studentDiscount: null,
        vibeFilter: { day: 'today', type: 'Chilled' },
        dayFilter: null,
        openNow: true,
        km: 12,
      },
      sort: { field: 'location', direction: 'asc' },
      around: null,
    });
    expect(filtersInForce(search, true)).toEqual({
      type: 'ENTITY',
      selectedCategories: ['Restaurants'],
      selectedSubCategories: ['Sushi'],
      selectedOrder: 'location',
      selectedPrice: '2',
      selectedVibe: 'Chilled',
      selectedCuisine: 'Japanese',
      selectedDietryOption: 'Halal',
      acceptWalkIns: true,
      rewardVenue: true,
      outdoorArea: true,
      openLate: false,
      openNow: true,
      distance: 12,
      hideDistanceFilter: false,
    });
  });

  it('are all cleared by "Clear All", also the tags', () => {
    const { filters, sort } = applyFilters(applyFilters(before, answer, true), noFilters, true);
    const asked = Object.entries(filters).filter(([, value]) => (Array.isArray(value) ? value.length : value));
    expect(Object.fromEntries(asked)).toEqual({ city: 'Cape Town', km: 3 });
    expect(sort).toBeNull();
  });

  it.each([
    { openNow: true, openLate: false, day: undefined },
    { openNow: true, openLate: true, day: 'today' },
    { openNow: false, openLate: false, day: undefined },
  ])('let "open late" replace "open now": now $openNow, late $openLate', ({ openNow, openLate, day }) => {
    const search = applyFilters(before, { ...answer, openNow, openLate }, true);
    expect(search.filters.dayFilter?.day).toBe(day);
    expect(filtersInForce(search, true)).toMatchObject({ openNow: openNow && !openLate, openLate });
  });

  const byPrice = { field: 'price', direction: 'asc' } as const;
  const nearest = { field: 'location', direction: 'asc' } as const;
  const around = { lat: 1, lon: 2 };

  it.each<[string, Partial<PlaceSearch>, Partial<SearchFilterValues>, Partial<PlaceSearch>]>([
    ['nothing', { sort: byPrice, around }, {}, { sort: byPrice, around }],
    ['a price', { around }, { price: '2' }, { sort: null, around }],
    ['an order', { around }, { order: 'price' }, { sort: byPrice, around }],
    ['a distance', { around }, { distance: 12 }, { sort: nearest, around: null }],
    ['a distance in another order', { sort: byPrice }, { distance: 12 }, { sort: byPrice }],
    ['"Clear All"', { sort: byPrice, around }, noFilters, { sort: null, around }],
  ])('keep what the user hasn’t changed, after choosing %s', (_, given, chosen, expected) => {
    const search = { ...before, ...given };
    const opened = filtersInForce(search, true);
    const untouched = { ...noFilters, order: opened.selectedOrder, distance: 3 };
    const result = applyFilters(search, { ...untouched, ...chosen }, true);
    expect(result).toMatchObject(expected);
    expect(result.filters.km).toBe(chosen.distance ?? 3);
  });

  it.each<[string, PlaceSearch['filters'], string, boolean]>([
    ['stay up to date for days if they only hold a price', { price: '2' }, '2026-05-18T12:00', false],
    ['stay up to date with "open now" until the hour ends', { openNow: true }, '2026-05-16T22:59', false],
    ['are out of date with "open now" once the hour has ended', { openNow: true }, '2026-05-16T23:00', true],
    [
      'stay up to date with today’s vibe until 6 in the morning',
      { vibeFilter: { day: 'today', type: 'Party' } },
      '2026-05-17T05:59',
      false,
    ],
    [
      'are out of date with today’s vibe from 6 in the morning',
      { vibeFilter: { day: 'today', type: 'Party' } },
      '2026-05-17T06:00',
      true,
    ],
  ])('%s', (_, filters, time, expected) => {
    vi.useFakeTimers({ now: new Date(time) });
    expect(isOutdated({ filters, sort: null }, new Date('2026-05-16T22:10'))).toBe(expected);
    vi.useRealTimers();
  });

  it('keep the radius of a city, and the sub-category that a link has set', () => {
    const wineBars = { filters: { city: 'Cape Town', km: null, subCategories: ['Wine Bars'] }, sort: null };
    const values: SearchFilterValues = { ...noFilters, order: 'score', distance: 5, ...wineBars.filters, price: '2' };
    expect(applyFilters(wineBars, values, false).filters).toMatchObject({ ...wineBars.filters, price: '2' });
  });

  it.each([
    ['Coffee', { categories: ['Coffee'], subCategories: [], cuisine: null, dietryOption: null }],
    ['Restaurants', { categories: ['Restaurants'], subCategories: [], cuisine: 'Japanese', dietryOption: 'Halal' }],
    [null, { categories: [], subCategories: [], cuisine: 'Japanese', dietryOption: 'Halal' }],
  ])('drop what doesn’t belong to the chosen category %s', (category, filters) => {
    expect(chooseCategory(applyFilters(before, answer, true), category).filters).toMatchObject(filters);
  });

  it('change the distance around the midpoint between friends, and reset it', () => {
    const search = { ...before, around: { ...around, km: 8, city: 'London' } };
    const farther = applyFilters(search, { ...answer, distance: 12 }, true);
    expect(farther.around).toEqual({ ...around, km: 12, city: 'London' });
    expect(filtersInForce(farther, true).distance).toBe(12);
    expect(applyFilters(farther, noFilters, true).around).toEqual({ ...around, km: 3, city: 'London' });
  });

  it('can be removed one by one or all at once, without changing the place to search', () => {
    const search = applyFilters(before, answer, true);
    expect(removeFilter(search, 'categories').filters).toEqual({ ...search.filters, categories: [] });
    expect(removeFilter(search, 'openNow').filters).toEqual({ ...search.filters, openNow: null });
    const cleared = clearFilters({ ...search, around });
    expect(cleared.filters).toMatchObject({ city: 'Cape Town', km: 12, rewardVenue: true, price: null, tags: [] });
    expect([cleared.sort, cleared.around]).toEqual([null, around]);
  });
});
