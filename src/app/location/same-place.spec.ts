import type { ActiveCity } from './city.model';
import { isSamePlace } from './same-place';

const at = (km: number) => ({ lat: km / 111.2, lon: 0 });
const aroundMe = (km: number): ActiveCity => ({ title: 'around me', location: at(km) });
const webPlace = (title: string, km = 0): ActiveCity => ({ title, isFromGoogle: true, location: at(km) });
const area = (title: string, parentCity: string): ActiveCity => ({ title, parentCity, location: at(0) });
const durban: ActiveCity = { title: 'Durban', location: at(0) };

it.each([
  { what: 'a city with other details', one: durban, other: { title: 'Durban', areas: [] }, same: true },
  { what: 'two cities', one: durban, other: { title: 'Paarl', location: at(0) }, same: false },
  { what: 'a few steps', one: aroundMe(0), other: aroundMe(0.4), same: true },
  { what: 'a walk', one: aroundMe(0), other: aroundMe(0.6), same: false },
  { what: 'one area', one: area('Centre', 'Durban'), other: area('Centre', 'Durban'), same: true },
  { what: 'areas of one name', one: area('Centre', 'Durban'), other: area('Centre', 'Paarl'), same: false },
  { what: 'a city and an area', one: durban, other: area('Durban', 'Paarl'), same: false },
  { what: 'a city and a web place', one: durban, other: webPlace('Durban'), same: false },
  { what: 'web places of one name', one: webPlace('Spar'), other: webPlace('Spar', 9), same: false },
] satisfies { what: string; one: ActiveCity; other: ActiveCity; same: boolean }[])(
  '$what: the same place is $same',
  ({ one, other, same }) => {
    expect(isSamePlace(one, other)).toBe(same);
    expect(isSamePlace(other, one)).toBe(same);
  },
);
