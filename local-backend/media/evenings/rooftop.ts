import type { Brush } from '../brush.ts';
import { houses } from '../scenes/city.ts';
import { palm } from '../scenes/rooftop.ts';
import { circle, glow, line, rectangle, shape } from '../shapes.ts';
import { height, nightSky, place, reflections, width } from './night.ts';

/** The pool over the roofs, its edge lost in the town. */
export function rooftop(brush: Brush): string {
  const { far, middle, near, light } = brush.palette;
  return [
    nightSky(brush, 960),
    glow(640, 600, 420, 0.8),
    circle(640, 600, 50, light),
    place(houses(brush, far, 400, 230, 0.15), [400, 400], [450, 900], 1.2),
    line('M300 900 V470', far, 12),
    shape('M272 560 h56 l-10 38 h-36 Z', far),
    glow(300, 466, 40),
    place(houses(brush, middle, 450, 210, 0.3), [400, 450], [450, 960], 1.2),
    place(houses(brush, near, 450, 130, 0.45), [400, 450], [450, 1010], 1.2),
    rectangle(0, 1020, width, height, '#2c8c9c'),
    rectangle(0, 1020, width, height - 1020, 'url(#deep)'),
    reflections(brush, 1030, 40),
    rectangle(0, 1016, width, 8, light, 'opacity="0.7"'),
    place(palm(brush, 0, 0), [0, 0], [60, 1000], 2),
    place(palm(brush, 0, 0), [0, 0], [850, 1000], 1.8),
  ].join('');
}
