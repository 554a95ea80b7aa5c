/*
 * Checks that booked tables are subtracted from the available ones, that overbooking gives 0, and
 * that unknown numbers count as 0.
 */
import { tablesLeft } from './tables-left';

it.each([
  ['5 tables, 5 booked', 5, 5, 0],
  ['3 tables, 5 booked', 3, 5, 0],
  ['3 tables, 1 booked', 3, 1, 2],
  ['2 tables, bookings unknown', 2, null, 2],
  ['both numbers unknown', undefined, undefined, 0],
])('counts the tables left: %s', (_, quantityAvailable, tablesBooked, left) => {
  expect(tablesLeft({ quantityAvailable, tablesBooked })).toBe(left);
});
