/** A candy for each whole point of a score, up to five. */
export function candies(score: number | null | undefined): string {
  return [1, 2, 3, 4, 5].map((threshold) => ((score ?? 0) >= threshold ? '🍬' : '')).join('');
}
