import { nextPerks } from './next-perks';

const perks = [0, 1, 3, 5].map((sharePointsRequiredForAccess) => ({ sharePointsRequiredForAccess }));

it.each([
  [undefined, [0, 1, 3, 5]],
  [0, [1, 3, 5]],
  [3, [5]],
  [5, []],
])('with %s invited friends, the next perks need %j friends', (friends, expected) => {
  expect(nextPerks(perks, friends).map((perk) => perk.sharePointsRequiredForAccess)).toEqual(expected);
});
