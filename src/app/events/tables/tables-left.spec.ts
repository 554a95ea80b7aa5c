import { tablesLeft } from './tables-left';

it.each([
  [5, 5, 0],
  [3, 5, 0],
  [3, 1, 2],
  [2, null, 2],
  [undefined, undefined, 0],
])('of %s tables with %s booked, %s are left', (quantityAvailable, tablesBooked, left) => {
  expect(tablesLeft({ quantityAvailable, tablesBooked })).toBe(left);
});
