/** The scroll position of a list. */
export type ScrollPosition = Pick<Element, 'scrollTop' | 'clientHeight' | 'scrollHeight'>;

/**
 * The index of the menu section that the user is reading: the last one that begins in the upper third of the screen or
 * above it. `tops` contains the positions where the sections begin.
 */
export function sectionInView(tops: number[], { scrollTop, clientHeight, scrollHeight }: ScrollPosition): number {
  // At the end of the list, the last section is the current one, even if it is too short to reach the upper third.
  if (scrollTop > 0 && scrollTop + clientHeight >= scrollHeight - 1) return tops.length - 1;
  return Math.max(
    0,
    tops.findLastIndex((top) => top <= scrollTop + clientHeight / 3),
  );
}
