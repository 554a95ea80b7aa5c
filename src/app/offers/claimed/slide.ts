/** How much shorter the handle's way is than the track, in pixels: the handle itself needs some of the width. */
const rest = 100;

/**
 * How many pixels the handle moves when the finger has moved by `movedBy`, and whether releasing the handle there
 * confirms the action.
 */
export function slide(movedBy: number, width: number): { offset: number; isConfirmed: boolean } {
  const travel = width - rest;
  const offset = Math.max(0, Math.min(movedBy, travel));
  return { offset, isConfirmed: offset > travel / 2 };
}
