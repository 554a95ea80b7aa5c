import type { TouchGesture } from '../gestures/touch-gestures';

export interface Position {
  x: number;
  y: number;
  scale: number;
}

/**
 * Where a picture is during a gesture that found it at `start`. Its edge never comes inside its box.
 * The scale doesn't end at 1 but just below: a pinch back to the picture's own size is still drawn, centred.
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
  return gesture.kind.startsWith('pinch') ? Math.max(0.999, Math.min(scale * gesture.scale, 4)) : scale;
}

function within(overflow: number, offset: number): number {
  const bound = Math.max(0, Math.ceil(overflow));
  return Math.max(-bound, Math.min(offset, bound));
}
