/*
 * Stacks sky, sun, mountain, two rows of houses, water and boats into one upright picture.
 */
import type { Brush } from '../brush.ts';
import { flatMountain, houses, sail } from '../scenes/city.ts';
import { circle, glow, rectangle } from '../shapes.ts';
import { height, nightSky, place, reflections, width } from './night.ts';

/** A harbour town at the foot of a mountain, with its lights on. */
export function harbour(brush: Brush): string {
  const { far, middle, near, light } = brush.palette;
  // The water comes after the houses and covers whatever reaches below 990. Its reflections start
  // at 996, just under the shore. The lower boat is larger, 1.6 against 1.1, which makes it look
  // nearer.
  return [
    nightSky(brush, 980),
    glow(250, 560, 420, 0.8),
    circle(250, 560, 46, light),
    place(flatMountain(brush), [400, 184], [480, 640], 1.15),
    place(houses(brush, middle, 474, 70, 0.5), [400, 474], [450, 968], 1.15),
    place(houses(brush, near, 474, 44, 0.6), [400, 474], [450, 992], 1.15),
    rectangle(0, 990, width, height - 990, far),
    rectangle(0, 990, width, height - 990, 'url(#deep)'),
    reflections(brush, 996, 34),
    place(sail(brush, 0, 0), [0, 0], [250, 1090], 1.6),
    place(sail(brush, 0, 0), [0, 0], [640, 1050], 1.1),
  ].join('');
}
