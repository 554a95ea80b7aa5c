/** The number of candies for a score: one for each whole point, up to five. */
export function candies(score: number | null | undefined): number {
  return Math.min(5, Math.max(0, Math.floor(score ?? 0)));
}
