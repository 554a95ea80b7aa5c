/*
 * Checks `panZoom` as a plain calculation, without touch events or a DOM. Each row gives a start
 * position, one gesture and the expected position, with positions written as x, y and scale.
 */
import type { TouchGesture } from '../gestures/touch-gestures';
import { panZoom } from './pan-zoom';

/**
 * The defaults describe a gesture without any change: factor 1 and no movement.
 */
const gesture = (kind: TouchGesture['kind'], scale = 1, deltaX = 0, deltaY = 0) => ({ kind, scale, deltaX, deltaY });

// The picture has 400 x 800 pixels. At twice its size, it overflows by 200 and 400 pixels on each side.
it.each([
  ['zooms in on a double tap', [0, 0, 1], gesture('doubletap'), [0, 0, 2]],
  ['zooms out on another double tap', [150, 0, 3], gesture('doubletap'), [150, 0, 1]],
  ['zooms in at the previous position, up to the edge', [300, 0, 1], gesture('doubletap'), [200, 0, 2]],
  ['ignores a pan at the original size', [0, 0, 1], gesture('pan', 1, 50, 50), [0, 0, 1]],
  ['continues a pan from the previous position', [20, 0, 2], gesture('pan', 1, 50, -60), [70, -60, 2]],
  ['stops a pan at the edge', [0, 0, 2], gesture('panend', 1, 900, -900), [200, -400, 2]],
  ['continues a pinch, and moves the picture', [10, 0, 2], gesture('pinch', 1.5, 5, 5), [15, 5, 3]],
  ['zooms to four times the size at most', [0, 0, 2], gesture('pinch', 9), [0, 0, 4]],
  ['centres a picture pinched below its size', [90, 90, 2], gesture('pinchend', 0.1, 30, 30), [0, 0, 0.999]],
])('%s', (_, [x, y, scale], made, [newX, newY, newScale]) => {
  // For the pinch by 1.5, the scale is 2 * 1.5 = 3. The offset 10 + 5 = 15 stays, as it is below
  // the bound (3 - 1) * 400 / 2 = 400.
  expect(panZoom({ x, y, scale }, made, 400, 800)).toEqual({ x: newX, y: newY, scale: newScale });
});
