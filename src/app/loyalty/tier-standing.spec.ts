/*
 * Checks `tierStanding` against a table of tier thresholds and points, from no tiers at all to
 * points above the last one.
 */
import { tierStanding } from './tier-standing';

describe('tierStanding', () => {
  // In the first row, 250 points lie 150 above the tier at 100, and the next tier is 400 above it:
  // 150 / 400 = 0.375. With a single tier, `next` is undefined even at 20 of 50 points.
  it.each([
    { tiers: [0, 100, 500], points: 250, current: 100, next: 500, pointsToNext: 250, progress: 0.375 },
    { tiers: [0, 100, 500], points: 100, current: 100, next: 500, pointsToNext: 400, progress: 0 },
    { tiers: [0, 100, 500], points: 600, current: 500, next: undefined, pointsToNext: 0, progress: 0 },
    { tiers: [100, 500], points: 25, current: undefined, next: 100, pointsToNext: 75, progress: 0.25 },
    { tiers: [50], points: 20, current: undefined, next: undefined, pointsToNext: 0, progress: 0 },
    { tiers: [50], points: 50, current: 50, next: undefined, pointsToNext: 0, progress: 0 },
    { tiers: [], points: 50, current: undefined, next: undefined, pointsToNext: 0, progress: 0 },
  ])('finds the tiers around $points points among tiers at $tiers', ({ tiers, points, current, next, ...way }) => {
    const loyaltyConfig = { tiers: tiers.map((pointsRequired) => ({ pointsRequired })) };
    const standing = tierStanding({ totalPoints: points, publisher: { config: { loyaltyConfig } } });
    expect(standing).toMatchObject(way);
    expect([standing.currentTier?.pointsRequired, standing.nextTier?.pointsRequired]).toEqual([current, next]);
  });
});
