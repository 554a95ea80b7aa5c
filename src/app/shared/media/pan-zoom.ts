import type { TouchGesture } from '../gestures/touch-gestures';

export interface Position {
  x: number;
  y: number;
  scale: number;
}

/**
 * Returns the position of a picture during a gesture that began at `start`. The picture's edge never moves inside its
 * box.
 */
export function panZoom(start: Position, gesture: TouchGesture, width: number, height: number): Position {
  const scale = scaleAfter(start.scale, gesture);
  if (scale === 1) return { ...start, scale };
  return {
    x: within(((scale - 1) * width) / 2, start.x + gesture.deltaX),
    y: within(((scale - 1) * height) / 2, start.y + gesture.deltaY),
    scale,
  };
}

function scaleAfter(scale: number, gesture: TouchGesture): number {
  if (gesture.kind === 'doubletap') return scale === 1 ? 2 : 1;
  // The smallest scale of a pinch is 0.999, not 1: at exactly 1, `panZoom` leaves the position unchanged, and the
  // picture wouldn't return to the centre.
  return gesture.kind.startsWith('pinch') ? Math.max(0.999, Math.min(scale * gesture.scale, 4)) : scale;
}

function within(overflow: number, offset: number): number {
  const bound = Math.max(0, Math.ceil(overflow));
  return Math.max(-bound, Math.min(offset, bound));
}
