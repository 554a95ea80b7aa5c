/** The part of the track that the handle can't reach. */
const rest = 100;

/** How far the handle follows a finger along a track this wide, and whether letting go there confirms. */
export function slide(movedBy: number, width: number): { offset: number; isConfirmed: boolean } {
  const travel = width - rest;
  const offset = Math.max(0, Math.min(movedBy, travel));
  return { offset, isConfirmed: offset > travel / 2 };
}
