/*
 * Paints an upright bar scene from back to front: room, blurred shelves, lights, lamps, counter
 * and drink. The shelves share one blur filter, while the lamps and the glass stay sharp.
 */
import type { Brush } from '../brush.ts';
import { spritz } from '../scenes/cocktail.ts';
import { ellipse, glow, line, rectangle, shape } from '../shapes.ts';
import { blurredLights, height, place, width } from './night.ts';

/** A drink on a bar, with blurred shelves behind it. */
export function bar(brush: Brush): string {
  const { middle, near, light } = brush.palette;
  // Created once and used twice, so that the glass and its reflection are identical.
  const glass = spritz(brush);
  // The reflection maps y to 2196 - y, so 1096 stays in place. That is the height at which `place`
  // puts the glass, and 2196 must remain twice that value.
  return [
    rectangle(0, 0, width, height, 'url(#room)'),
    glow(450, 640, 620, 0.5),
    `<g filter="url(#soft)">${[560, 760, 960].map((y) => shelf(brush, y)).join('')}</g>`,
    blurredLights(brush, 26, 380, 1000),
    [170, 450, 730].map((x) => lamp(brush, x, 330)).join(''),
    rectangle(0, 1040, width, height, near),
    rectangle(0, 1040, width, 5, light, 'opacity="0.5"'),
    glow(450, 1100, 330, 0.4),
    `<g opacity="0.16" transform="translate(0 2196) scale(1 -1)">${place(glass, [400, 496], [450, 1096], 1.6)}</g>`,
    ellipse(450, 1100, 130, 14, middle, 0.7),
    place(glass, [400, 496], [450, 1096], 1.6),
  ].join('');
}

function shelf(brush: Brush, y: number): string {
  const { far, middle, near, light, accent } = brush.palette;
  const bottles = brush.repeat(19, (index) => {
    // A bottle is 34 wide and they are 50 apart, so shifts of up to 6 each way still leave a gap
    // of 4.
    const [x, h] = [index * 50 + brush.between(-6, 6), brush.between(80, 130)];
    // The random number becomes the digit after `0.`, so it must be whole: 4 gives 0.4.
    return shape(
      `M${x} ${y} v${-h * 0.62} q0 -12 11 -18 v${-h * 0.3} h12 v${h * 0.3} q11 6 11 18 v${h * 0.62} Z`,
      brush.pick([far, middle, accent, light, far]),
      `opacity="0.${brush.between(4, 8)}"`,
    );
  });
  return bottles + rectangle(0, y, width, 12, near);
}

/**
 * `y` is the lower rim of the shade. The cord ends 6 below the top of the shade, which is drawn
 * later and covers the end.
 */
function lamp({ palette }: Brush, x: number, y: number): string {
  const { near, light, accent } = palette;
  return [
    line(`M${x} 0 V${y - 60}`, near, 4),
    glow(x, y + 14, 190, 0.8),
    shape(`M${x - 58} ${y} Q${x - 54} ${y - 66} ${x} ${y - 66} Q${x + 54} ${y - 66} ${x + 58} ${y} Z`, accent),
    ellipse(x, y, 58, 8, light),
  ].join('');
}
