/*
 * Paints a dance floor from back to front, with the ball at (450, 620) as the common centre of the
 * rays, the glow and the spots. Moving the ball means changing that point in each of them.
 */
import type { Brush } from '../brush.ts';
import { mirrorBall } from '../scenes/dance.ts';
import { ellipse, glow, line, rectangle, shape } from '../shapes.ts';
import { crowd } from './crowd.ts';
import { height, place, width } from './night.ts';

/** A mirror ball above a crowd, with spots of light all around. */
export function dance(brush: Brush): string {
  const { far, middle, near, light, accent } = brush.palette;
  const rays = brush.repeat(11, (index) => {
    // The feet run from -450 to 1350, so the fan of rays goes beyond both sides of the picture.
    const foot = index * 180 - 450;
    return shape(`M450 620 L${foot} ${height} h120 Z`, 'url(#beam)', `opacity="0.${brush.between(1, 3)}"`);
  });
  const spots = brush.repeat(90, () => {
    const [x, y] = [brush.between(0, width), brush.between(40, 980)];
    // Spots grow with their distance from the ball: 300 units away gives 5, so the radii are 10
    // and 6.
    const away = Math.hypot(x - 450, y - 620) / 60;
    return ellipse(x, y, 5 + away, 3 + away * 0.6, brush.pick([light, accent, '#fff']), brush.between(15, 60) / 100);
  });
  return [
    rectangle(0, 0, width, height, near),
    rectangle(0, 0, width, height, 'url(#stage)'),
    glow(450, 620, 620, 0.7),
    rays,
    spots,
    line('M450 0 V510', near, 5),
    place(mirrorBall(brush), [400, 170], [450, 620], 1.55),
    crowd(brush, 930, 26, far, light),
    crowd(brush, 1000, 36, middle, light),
    crowd(brush, 1110, 50, near, accent),
    rectangle(0, 1100, width, 500, 'url(#fall)'),
  ].join('');
}
