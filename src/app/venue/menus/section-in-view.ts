/** The scroll position of a list. */
export type ScrollPosition = Pick<Element, 'scrollTop' | 'clientHeight' | 'scrollHeight'>;

/**
 * The index of the section that the user is reading. `tops` are the positions where the sections begin. It is the
 * last section that has reached the upper third of the screen. At the end of the list, it is the last one, which may
 * be too short to get there.
 */
export function sectionInView(tops: number[], { scrollTop, clientHeight, scrollHeight }: ScrollPosition): number {
  if (scrollTop > 0 && scrollTop + clientHeight >= scrollHeight - 1) return tops.length - 1;
  return Math.max(
    0,
    tops.findLastIndex((top) => top <= scrollTop + clientHeight / 3),
  );
}
