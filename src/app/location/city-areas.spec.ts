import type { City } from 'app/api/models/city';
import { areasOf, areasToChoose, sortAreas } from './city-areas';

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

describe('areas of a city', () => {
  it('know what lies in them', () => {
    const inside = Object.fromEntries(areasOf(city).map(({ title, areas }) => [title, areas?.length]));
    expect(inside).toEqual({ Centre: 2, Market: 1, 'Stall Row': undefined, Harbour: undefined, 'Old Quay': undefined });
  });

  it('lie in one another, one level deep', () => {
    const sorted = sortAreas(city).areas?.map(({ title, areas }) => [title, areas?.map((area) => area.title)]);
    expect(sorted).toEqual([
      ['Centre', ['Market', 'Old Quay']],
      ['Harbour', undefined],
    ]);
  });

  it('stay as they are when they are sorted again', () => {
    expect(sortAreas(sortAreas(city))).toEqual(sortAreas(city));
  });

  it('are offered without those that hold others', () => {
    expect(areasToChoose(sortAreas(city)).map(({ title }) => title)).toEqual(['Market', 'Old Quay', 'Harbour']);
  });
});
