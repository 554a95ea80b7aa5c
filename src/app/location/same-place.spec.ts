/*
 * Checks `isSamePlace` with pairs of cities, areas, surroundings and web places that share or
 * differ in title, parent city, kind or distance. Each row of the table runs as its own test,
 * built from small helpers that put a place a given number of kilometres from one origin.
 */
import type { ActiveCity } from './city.model';
import { isSamePlace } from './same-place';

/**
 * Moves north along a meridian, where a degree is about 111.2 km: `at(0.4)` gives a latitude of
 * about 0.0036. So 0.4 and 0.6 lie on either side of the 0.5 km limit.
 */
const at = (km: number) => ({ lat: km / 111.2, lon: 0 });
const aroundMe = (km: number): ActiveCity => ({ title: 'around me', location: at(km) });
const webPlace = (title: string, km = 0): ActiveCity => ({ title, isFromGoogle: true, location: at(km) });
const area = (title: string, parentCity: string): ActiveCity => ({ title, parentCity, location: at(0) });
const durban: ActiveCity = { title: 'Durban', location: at(0) };

it.each([
  { what: 'the same city with other details', one: durban, other: { title: 'Durban', areas: [] }, same: true },
  { what: 'two different cities', one: durban, other: { title: 'Paarl', location: at(0) }, same: false },
  { what: 'surroundings 400 m apart', one: aroundMe(0), other: aroundMe(0.4), same: true },
  { what: 'surroundings 600 m apart', one: aroundMe(0), other: aroundMe(0.6), same: false },
  { what: 'the same area of a city', one: area('Centre', 'Durban'), other: area('Centre', 'Durban'), same: true },
  {
    what: 'areas with one name in two cities',
    one: area('Centre', 'Durban'),
    other: area('Centre', 'Paarl'),
    same: false,
  },
  { what: 'a city and an area with the same name', one: durban, other: area('Durban', 'Paarl'), same: false },
  { what: 'a city and a web place of the same name', one: durban, other: webPlace('Durban'), same: false },
  { what: 'distant web places with the same name', one: webPlace('Spar'), other: webPlace('Spar', 9), same: false },
] satisfies { what: string; one: ActiveCity; other: ActiveCity; same: boolean }[])(
  'isSamePlace returns $same for $what',
  ({ one, other, same }) => {
    expect(isSamePlace(one, other)).toBe(same);
    // The function picks its distance check by looking at the first place, so the swapped order is
    // tested too.
    expect(isSamePlace(other, one)).toBe(same);
  },
);
