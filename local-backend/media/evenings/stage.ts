/*
 * Builds the SVG markup of an upright concert picture by joining strings from back to front, since
 * later shapes cover earlier ones. The `url(#...)` fills work only in an SVG that also holds the
 * definitions from `paints`.
 */
import type { Brush } from '../brush.ts';
import { guitarist, pianist, singer } from '../scenes/stage.ts';
import { circle, ellipse, glow, rectangle, shape } from '../shapes.ts';
import { crowd } from './crowd.ts';
import { height, place, width } from './night.ts';

/** A band on a lit stage, with the crowd in front. */
export function stage(brush: Brush): string {
  const { middle, near, light } = brush.palette;
  const beams = brush.repeat(7, (index) => {
    // The lamps sit at x = 60, 190 and so on to 840, while the foot of a beam can land far to
    // either side. A beam widens from 12 units to 240.
    const [x, foot] = [60 + index * 130, brush.between(100, 800)];
    return (
      shape(
        `M${x - 6} 300 L${foot - 120} 960 H${foot + 120} L${x + 6} 300 Z`,
        'url(#beam)',
        `opacity="0.${brush.between(2, 5)}"`,
      ) +
      glow(x, 304, 80) +
      circle(x, 304, 10, light)
    );
  });
  return [
    rectangle(0, 0, width, height, near),
    rectangle(0, 0, width, height, 'url(#stage)'),
    rectangle(0, 262, width, 12, near),
    rectangle(0, 286, width, 6, near),
    beams,
    glow(450, 800, 520, 0.8),
    rectangle(0, 930, width, height, middle),
    ellipse(450, 936, 420, 26, light, 0.35),
    place(singer(near), [400, 456], [450, 950], 1.35),
    place(guitarist(near), [400, 456], [210, 935], 1.15),
    place(pianist(near), [450, 456], [720, 935], 1.1),
    crowd(brush, 1050, 34, near, light),
    crowd(brush, 1140, 50, near, light),
    rectangle(0, 1300, width, 300, near),
  ].join('');
}
