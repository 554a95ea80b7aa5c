/** Pixels of the track that the handle doesn't reach. */
const rest = 100;

/** How far the handle follows the finger, in pixels, and whether releasing it there confirms. */
export function slide(movedBy: number, width: number): { offset: number; isConfirmed: boolean } {
  const travel = width - rest;
  const offset = Math.max(0, Math.min(movedBy, travel));
  return { offset, isConfirmed: offset > travel / 2 };
}
