/*
 * Paints a city at sunset behind a pool, with three rows of houses that get nearer, then palms,
 * then water. The pool is drawn after the city and the palms, so it hides everything of theirs
 * below its edge.
 */
import type { Brush } from '../brush.ts';
import { houses } from '../scenes/city.ts';
import { circle, glow, line, rectangle, shape } from '../shapes.ts';
import { height, nightSky, place, reflections, width } from './night.ts';

/** A rooftop pool above a city. */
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
    palm(brush, 120, 760, 1.1),
    palm(brush, 220, 850, 0.8),
    palm(brush, 790, 800, 1),
    rectangle(0, 1020, width, height, '#2c8c9c'),
    rectangle(0, 1020, width, height - 1020, 'url(#deep)'),
    reflections(brush, 1030, 40),
    rectangle(0, 1016, width, 8, light, 'opacity="0.7"'),
  ].join('');
}

/**
 * (x, y) is the top of the trunk, which is 300 long before scaling. The palms here all end below
 * 1020, so the water hides their feet: 760 + 300 * 1.1 = 1090.
 */
export function palm(brush: Brush, x: number, y: number, scale: number): string {
  const fronds = brush.repeat(11, (index) => {
    // The fronds fan out over 240 degrees, from lower left over the top to lower right. Without
    // the random shift, index 5 is at 270 degrees, straight up in SVG.
    const angle = ((index * 24 + brush.between(-8, 8) + 150) * Math.PI) / 180;
    const [dx, dy] = [Math.cos(angle), Math.sin(angle)];
    // Adding 52 lowers the tips and subtracting 26 raises the bends, so the fronds arch. Straight
    // up gives a tip at (0, -10) and a bend at (0, -96).
    const [tipX, tipY, bendX, bendY] = [dx * 120, dy * 62 + 52, dx * 74, dy * 70 - 26].map(Math.round);
    return shape(
      `M0 0 Q${bendX} ${bendY} ${tipX} ${tipY} Q${bendX} ${bendY + 30} 0 9 Z`,
      brush.pick(['#2f5d4a', '#3f7a55', '#24483f']),
    );
  });
  return `<g transform="translate(${x} ${y}) scale(${scale})">${line('M0 0 Q12 120 -4 300', '#4a3540', 12)}${fronds}</g>`;
}
