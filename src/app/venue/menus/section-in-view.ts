/** Where a scrolled list stands. */
export type ScrollPosition = Pick<Element, 'scrollTop' | 'clientHeight' | 'scrollHeight'>;

/**
 * The position of the section that is being read, by where each begins: the last one that has come into the
 * upper third of the screen. At the end of the list it is the last, which may be too short to get there.
 */
export function sectionInView(tops: number[], { scrollTop, clientHeight, scrollHeight }: ScrollPosition): number {
  if (scrollTop > 0 && scrollTop + clientHeight >= scrollHeight - 1) return tops.length - 1;
  return Math.max(
    0,
    tops.findLastIndex((top) => top <= scrollTop + clientHeight / 3),
  );
}
