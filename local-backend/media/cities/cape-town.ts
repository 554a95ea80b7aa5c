/*
 * Layers two side peaks, a flat mountain and two rows of houses into one string, then paints it
 * between the sky and the water. The same string goes to river. The boats are added afterwards, so
 * they lie in front of the water and are not part of what river receives.
 */
import type { Brush } from '../brush.ts';
import { place } from '../evenings/night.ts';
import { flatMountain, houses, sail } from '../scenes/city.ts';
import { shape } from '../shapes.ts';
import { lowSun, river } from './wide.ts';

const shore = 424;

/** The flat-topped mountain under its cloud, with a peak on each side and the town's lights in front. */
export function capeTown(brush: Brush): string {
  const { far, middle, near } = brush.palette;
  // The back row of houses gets a point 16 units higher, 408 instead of 424, and is painted before
  // the front row.
  const town = [
    shape(`M600 ${shore} Q690 330 744 252 L760 242 L778 262 Q830 350 920 390 V${shore} Z`, far, 'opacity="0.75"'),
    shape(
      `M-20 ${shore} Q40 372 96 300 L112 262 L128 252 L146 268 L160 306 Q210 372 320 ${shore} Z`,
      far,
      'opacity="0.75"',
    ),
    place(flatMountain(brush), [400, 184], [446, 222], 1.02),
    place(houses(brush, middle, 400, 44, 0.5), [400, 400], [450, shore - 16], 1.15),
    place(houses(brush, near, 400, 34, 0.6), [400, 400], [450, shore], 1.15),
  ].join('');
  return [
    lowSun(brush, shore, 700, 214),
    town,
    river(brush, shore, town),
    place(sail(brush, 0, 0), [0, 0], [206, 494], 1.3),
    place(sail(brush, 0, 0), [0, 0], [700, 474], 1),
  ].join('');
}
