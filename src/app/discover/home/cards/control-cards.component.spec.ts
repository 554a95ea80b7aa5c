/*
 * Runs `controlPanelsOf` for a table of cities and compares the joined titles, so a missing button
 * and a changed order both fail.
 */
import type { ActiveCity } from 'app/location/city.model';
import { controlPanelsOf } from './control-cards.component';

// Without a configuration the events button stays, but a configuration that lacks the `events` key
// gives undefined, which hides it.
it.each<[string, ActiveCity | null, string]>([
  ['an unknown city', null, 'Places, Events, Zodavur'],
  ['a city without a configuration', { title: 'Dubai' }, 'Places, Events, Zodavur'],
  ['a city with events only', { title: 'Durban', config: { events: true, places: false } }, 'Places, Events, Zodavur'],
  ['a city without events', { title: 'Stellenbosch', config: { events: false, places: true } }, 'Places, Zodavur'],
  [
    'a city whose configuration doesn’t mention events',
    { title: 'George', config: { places: true } },
    'Places, Zodavur',
  ],
])('shows the right buttons for %s', (_, city, titles) => {
  const shown = controlPanelsOf(city).map(({ title }) => title);
  expect(shown.join(', ')).toBe(titles);
});
