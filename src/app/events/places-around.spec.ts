/*
 * Checks the search filter built by placesAround for both kinds of visit: first the weekday and
 * hour range for events at a known location, then the fallback to city and area and the cases that
 * give null.
 */
import { placesAround } from './places-around';

const location = { lat: -33.9, lon: 18.4 };

// 10 March 2023 is a Friday.
it.each([
  ['BEFORE', '2023-03-10T21:00', '2023-03-10T23:00', 'friday', 'open', 16, 20],
  ['BEFORE', '2023-03-10T03:00', '2023-03-10T09:00', 'thursday', 'open', 20, 24],
  ['BEFORE', '2023-03-10T00:00', '2023-03-10T05:00', 'thursday', 'open', 19, 23],
  ['AFTER', '2023-03-10T14:00', '2023-03-10T18:00', 'friday', 'close', 19, 24],
  ['AFTER', '2023-03-10T14:00', '2023-03-12T23:00', 'sunday', 'close', 0, 8],
  ['AFTER', '2023-03-10T22:00', '2023-03-11T02:00', 'friday', 'close', 3, 8],
] as const)(
  "finds venues %s an event from %s to %s in the event's time zone",
  (kind, start, end, day, type, gte, lte) => {
    // The fixed offset keeps the moments the same whatever time zone the tests run in.
    const [startDate, endDate] = [start, end].map((time) => `${time}+02:00`);
    const inputs = placesAround({ startDate, endDate, location, city: 'Cape Town' }, kind);
    // An end at 02:00 on 11 March counts as Friday, since 8 hours earlier it is 18:00 on the 10th.
    // City is null although one is passed, because the location takes precedence.
    expect(inputs).toEqual({ dayFilter: { day, type, gte, lte }, location, area: null, city: null, km: 3 });
  },
);

it('searches in the area if there is no location, and returns null without a place or time', () => {
  const startDate = '2023-03-10T21:00';
  const entity = { city: 'Cape Town', area: 'Gardens' };
  expect(placesAround({ startDate, entity }, 'BEFORE')).toMatchObject({ city: 'Cape Town', area: 'Gardens' });
  expect(placesAround({ startDate, entity: { ...entity, area: 'na' } }, 'BEFORE')?.area).toBeNull();
  expect(placesAround({ startDate }, 'BEFORE')).toBeNull();
  // The place is known here, but without an end there is no time to search after.
  expect(placesAround({ startDate, entity }, 'AFTER')).toBeNull();
});
