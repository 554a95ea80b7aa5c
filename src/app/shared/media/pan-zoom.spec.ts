import type { TouchGesture } from '../gestures/touch-gestures';
import { panZoom } from './pan-zoom';

const gesture = (kind: TouchGesture['kind'], scale = 1, deltaX = 0, deltaY = 0) => ({ kind, scale, deltaX, deltaY });

// A picture of 400 x 800 pixels: at twice its size it overflows by 200 and 400 on each side.
it.each([
  ['a double tap enlarges', [0, 0, 1], gesture('doubletap'), [0, 0, 2]],
  ['another one resets', [150, 0, 3], gesture('doubletap'), [150, 0, 1]],
  ['the next zoom goes back to the old place, as far as it reaches', [300, 0, 1], gesture('doubletap'), [200, 0, 2]],
  ['nothing to pan at its own size', [0, 0, 1], gesture('pan', 1, 50, 50), [0, 0, 1]],
  ['a pan goes on from the last one', [20, 0, 2], gesture('pan', 1, 50, -60), [70, -60, 2]],
  ['a pan ends at the edge', [0, 0, 2], gesture('panend', 1, 900, -900), [200, -400, 2]],
  ['a pinch goes on from the last one, and moves', [10, 0, 2], gesture('pinch', 1.5, 5, 5), [15, 5, 3]],
  ['four times is the most', [0, 0, 2], gesture('pinch', 9), [0, 0, 4]],
  ['a pinch below its own size centres it', [90, 90, 2], gesture('pinchend', 0.1, 30, 30), [0, 0, 0.999]],
])('%s', (_, [x, y, scale], made, [newX, newY, newScale]) => {
  expect(panZoom({ x, y, scale }, made, 400, 800)).toEqual({ x: newX, y: newY, scale: newScale });
});
