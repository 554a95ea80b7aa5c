/** The scroll position of a list. */
export type ScrollPosition = Pick<Element, 'scrollTop' | 'clientHeight' | 'scrollHeight'>;

/**
 * The index of the section that the user is reading: the last one whose beginning has reached the upper third of the
 * screen. At the end of the list, it is the last section, which may be too short to get that far up. `tops` contains
 * the positions where the sections begin.
 */
export function sectionInView(tops: number[], { scrollTop, clientHeight, scrollHeight }: ScrollPosition): number {
  if (scrollTop > 0 && scrollTop + clientHeight >= scrollHeight - 1) return tops.length - 1;
  return Math.max(
    0,
    tops.findLastIndex((top) => top <= scrollTop + clientHeight / 3),
  );
}
