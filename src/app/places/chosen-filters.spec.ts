import type { PlaceSearch } from 'app/search/places/place-search.model';
import { type SearchFilterValues, noFilters, priceRange } from 'app/search/search-filter-modal/search-filter-values';
import { applyFilters, chooseCategory, clearFilters, filtersInForce, forToday, removeFilter } from './chosen-filters';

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

describe('chosen filters', () => {
  beforeEach(() => vi.useFakeTimers({ now: new Date('2026-05-15T20:40') }));
  afterEach(() => vi.useRealTimers());

  it('make a search, and are handed back to the modal as they were', () => {
    const search = applyFilters(before, answer, null);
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
        vibeFilter: { day: 'friday', type: 'Chilled' },
        dayFilter: null,
        openNow: true,
        km: 12,
      },
      sort: { field: 'location', direction: 'asc' },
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

  it('ask for nothing after "Clear All", not even a topic', () => {
    const { filters, sort } = applyFilters(applyFilters(before, answer, null), noFilters, null);
    const asked = Object.entries(filters).filter(([, value]) => (Array.isArray(value) ? value.length : value));
    expect(Object.fromEntries(asked)).toEqual({ city: 'Cape Town', km: 2 });
    expect(sort).toEqual({ field: 'score', direction: 'desc' });
  });

  it.each([
    { openNow: true, openLate: false, day: undefined },
    { openNow: true, openLate: true, day: 'friday' },
    { openNow: false, openLate: false, day: undefined },
  ])('tell "open now" from "open late": $openNow, $openLate', ({ openNow, openLate, day }) => {
    const search = applyFilters(before, { ...answer, openNow, openLate }, null);
    expect(search.filters.dayFilter?.day).toBe(day);
    expect(filtersInForce(search, true)).toMatchObject({ openNow: openNow && !openLate, openLate });
  });

  it('are those of today when the user comes back the next day', () => {
    const search = applyFilters(before, { ...answer, openLate: true }, null);
    vi.setSystemTime(new Date('2026-05-16T09:00'));
    expect(forToday(search).filters).toEqual({
      ...search.filters,
      dayFilter: { day: 'saturday', gte: 1, lte: 6, type: 'close' },
      vibeFilter: { day: 'saturday', type: 'Chilled' },
    });
  });

  it.each([
    { distance: 7, city: { title: 'Cape Town', areas: [] }, km: 7 },
    { distance: 0, city: { title: 'Cape Town', areas: [] }, km: 25 },
    { distance: null, city: { title: 'Kloof Street', parentCity: 'Cape Town' }, km: 2 },
  ])('search within $km km for $distance km in $city.title', ({ distance, city, km }) => {
    expect(applyFilters(before, { ...answer, distance }, city).filters.km).toBe(km);
  });

  it('go one by one, by category or all at once', () => {
    const search = applyFilters(before, answer, null);
    expect(removeFilter(search, 'categories').filters).toEqual({ ...search.filters, categories: [] });
    expect(removeFilter(search, 'openNow').filters).toEqual({ ...search.filters, openNow: null });
    const drinks = { ...search.filters, categories: ['Drinks'], subCategories: [], tags: [] };
    expect(chooseCategory(search, 'Drinks').filters).toEqual(drinks);
    expect(chooseCategory(search, null).filters).toEqual({ ...drinks, categories: [] });
    const cleared = clearFilters(search);
    expect(cleared.filters).toMatchObject({ city: 'Cape Town', km: 12, rewardVenue: true, price: null, tags: [] });
    expect([cleared.sort?.field, clearFilters(before).sort]).toEqual(['score', null]);
  });
});
