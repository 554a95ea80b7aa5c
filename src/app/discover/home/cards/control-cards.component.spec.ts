import type { ActiveCity } from 'app/location/city.model';
import { controlPanelsOf } from './control-cards.component';

it.each<[string, ActiveCity | null, string]>([
  ['no city yet', null, 'Places, Events, Zodavur'],
  ['a city without a configuration', { title: 'Dubai' }, 'Places, Events, Zodavur'],
  ['a city with events alone', { title: 'Durban', config: { events: true, places: false } }, 'Places, Events, Zodavur'],
  ['a city without events', { title: 'Stellenbosch', config: { events: false, places: true } }, 'Places, Zodavur'],
  ['a city that doesn’t tell', { title: 'George', config: { places: true } }, 'Places, Zodavur'],
])('%s has the ways: %s', (_, city, titles) => {
  const shown = controlPanelsOf(city).map(({ title }) => title);
  expect(shown.join(', ')).toBe(titles);
});
