/*
 * Checks that the map's filters survive a change: the point to search around stays, "open late"
 * can be read back, and one category can go alone.
 */
import type { PlaceSearch } from 'app/search/places/place-search.model';
import { noFilters } from 'app/search/search-filter-modal/search-filter-values';
import { filtersInForce } from '../chosen-filters';
import { applyMapFilters, removeCategory } from './map-filters';

const search: PlaceSearch = { filters: {}, sort: null, around: { lat: 1, lon: 2 } };

describe('map filters', () => {
  it('keep the point to search around', () => {
    expect(applyMapFilters(search, noFilters).around).toEqual({ lat: 1, lon: 2 });
  });

  it('are passed back to the filter modal with "open late"', () => {
    const late = applyMapFilters(search, { ...noFilters, openLate: true });
    // The map lowers `gte` to 0. The modal must still recognise this range as "open late".
    expect(late.filters.dayFilter).toMatchObject({ gte: 0, lte: 6, type: 'close' });
    expect(filtersInForce(late, false)).toMatchObject({ openLate: true, openNow: false });
  });

  it('can drop a single category by its title', () => {
    // The title is looked up in both lists, so a subcategory goes while its neighbours stay.
    const filters = { categories: ['Drinks', 'Coffee'], subCategories: ['Wine Bars', 'Roasteries'] };
    expect(removeCategory({ filters, sort: null }, 'Wine Bars').filters).toEqual({
      categories: ['Drinks', 'Coffee'],
      subCategories: ['Roasteries'],
    });
  });
});
