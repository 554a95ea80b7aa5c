import { createGesture, dragAction, pinchAction } from '@use-gesture/vanilla';

export interface TouchGesture {
  kind: 'doubletap' | 'pan' | 'panend' | 'pinch' | 'pinchend';
  /** Movement since the gesture began, in pixels. */
  deltaX: number;
  deltaY: number;
  /** How far two fingers have moved apart since the pinch began; 2 is twice as far. */
  scale: number;
}

const doubleTapInMs = 300;

const recognise = createGesture([dragAction, pinchAction]);

/**
 * Reports double taps, pans with one finger and pinches with two, until the returned function is called. Touches no
 * longer scroll the element.
 */
export function watchGestures(element: HTMLElement, report: (gesture: TouchGesture) => void): () => void {
  let lastTap = -Infinity;
  let pan: TouchGesture | undefined;

  function tap(time: number): void {
    const isDouble = time - lastTap < doubleTapInMs;
    lastTap = isDouble ? -Infinity : time;
    if (isDouble) report({ kind: 'doubletap', deltaX: 0, deltaY: 0, scale: 1 });
  }

  function endPan(): void {
    if (pan) report({ ...pan, kind: 'panend' });
    pan = undefined;
  }

  element.style.touchAction = 'none';
  const recogniser = recognise(
    element,
    {
      onDrag: ({ tap: isTap, last, pinching, canceled, cancel, timeStamp, movement: [deltaX, deltaY] }) => {
        if (isTap) return tap(timeStamp);
        if (pinching || canceled) return cancel();
        pan = { kind: 'pan', deltaX, deltaY, scale: 1 };
        report(pan);
        if (last) endPan();
      },
      onPinch: ({ first, last, movement: [scale], origin: [x, y], memo }) => {
        if (first) endPan();
        const start: [x: number, y: number] = memo ?? [x, y];
        report({ kind: last ? 'pinchend' : 'pinch', deltaX: x - start[0], deltaY: y - start[1], scale });
        return start;
      },
    },
    { drag: { filterTaps: true } },
  );
  return () => recogniser.destroy();
}
