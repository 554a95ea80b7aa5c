/*
 * Checks which perks are left for an unknown number of friends, and for none, some and enough of
 * them.
 */
import { nextPerks } from './next-perks';

const perks = [0, 1, 3, 5].map((sharePointsRequiredForAccess) => ({ sharePointsRequiredForAccess }));

it.each([
  ['all perks if the number of invited friends is unknown', undefined, [0, 1, 3, 5]],
  ['the perks that need friends if none is invited', 0, [1, 3, 5]],
  ['the perk for five friends if three are invited', 3, [5]],
  ['nothing if five friends are invited', 5, []],
])('nextPerks returns %s', (_, friends, expected) => {
  // With three friends, the perk for exactly three is left out too, because it has already been
  // reached.
  expect(nextPerks(perks, friends).map((perk) => perk.sharePointsRequiredForAccess)).toEqual(expected);
});
