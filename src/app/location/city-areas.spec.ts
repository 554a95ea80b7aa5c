/*
 * Checks how a flat list of areas, linked by the titles of their parents, is nested and which
 * areas can be chosen.
 */
import type { City } from 'app/api/models/city';
import { areasOf, areasToChoose, sortAreas } from './city-areas';

/**
 * Stall Row is in Market, which is in Centre, so there are three levels. Harbour stands alone.
 */
const city: City = {
  title: 'Town',
  areas: [
    { title: 'Centre' },
    { title: 'Market', parentArea: 'Centre' },
    { title: 'Stall Row', parentArea: 'Market' },
    { title: 'Harbour' },
    { title: 'Old Quay', parentArea: 'Centre' },
  ],
};

describe('city areas', () => {
  it('areasOf gives each area the areas directly inside it', () => {
    const inside = Object.fromEntries(areasOf(city).map(({ title, areas }) => [title, areas?.length]));
    expect(inside).toEqual({ Centre: 2, Market: 1, 'Stall Row': undefined, Harbour: undefined, 'Old Quay': undefined });
  });

  // Stall Row disappears: it isn't an outer area, and the Market placed inside Centre is the
  // original entry, without its own inner areas.
  it('sortAreas nests areas one level deep', () => {
    const sorted = sortAreas(city).areas?.map(({ title, areas }) => [title, areas?.map((area) => area.title)]);
    expect(sorted).toEqual([
      ['Centre', ['Market', 'Old Quay']],
      ['Harbour', undefined],
    ]);
  });

  // The second pass finds no inner areas in the list, so it relies on those already nested.
  it('sortAreas changes nothing when applied again', () => {
    expect(sortAreas(sortAreas(city))).toEqual(sortAreas(city));
  });

  it('areasToChoose leaves out areas that contain others', () => {
    expect(areasToChoose(sortAreas(city)).map(({ title }) => title)).toEqual(['Market', 'Old Quay', 'Harbour']);
  });
});
