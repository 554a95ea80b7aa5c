/*
 * Draws a wheel centred on (x, y), sizing nearly everything from `r`, while `ground` sets only
 * where the legs end.
 */
import type { Brush } from '../brush.ts';
import { circle, glow, line } from '../shapes.ts';

/** A Ferris wheel on two legs. */
export function wheel({ palette, repeat }: Brush, x: number, y: number, r: number, ground: number): string {
  const { near, light, accent } = palette;
  // `repeat` is called without its brush, so it can't rely on `this`. The callback gets a unit
  // vector, which the caller multiplies by a distance.
  const around = (count: number, draw: (dx: number, dy: number) => string) =>
    repeat(count, (index) => {
      // Divides the full circle evenly, starting on the right. With 32 spokes, they are 11.25
      // degrees apart.
      const angle = (index * 2 * Math.PI) / count;
      return draw(Math.cos(angle), Math.sin(angle));
    });
  const at = (dx: number, dy: number, away: number) => `${(x + dx * away).toFixed(1)} ${(y + dy * away).toFixed(1)}`;
  return [
    glow(x, y, r * 1.7, 0.5),
    line(
      around(32, (dx, dy) => `M${x} ${y} L${at(dx, dy, r)}`),
      light,
      0.8,
      'opacity="0.55"',
    ),
    `<circle cx="${x}" cy="${y}" r="${r}" fill="none" stroke="${light}" stroke-width="4"/>`,
    `<circle cx="${x}" cy="${y}" r="${r - 8}" fill="none" stroke="${light}" stroke-width="1.5" opacity="0.7"/>`,
    around(28, (dx, dy) => circle(x + dx * (r + 7), y + dy * (r + 7), r / 21, accent)),
    line(`M${x - r * 0.45} ${ground} L${x} ${y} L${x + r * 0.45} ${ground}`, near, r / 14),
    circle(x, y, r / 11, near),
  ].join('');
}
