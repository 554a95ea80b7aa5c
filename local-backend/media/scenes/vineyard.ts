/*
 * Builds a landscape as a string of SVG elements. Later elements cover earlier ones, so the list
 * in `vineyard` runs from the sky over ever nearer hills to the vines. The brush supplies the
 * palette and makes the choices. The position picked for the house also places both groups of
 * poplars, so all three move together.
 */
import type { Brush } from '../brush.ts';
import { circle, hills, line, rectangle, shape, sky } from '../shapes.ts';

/** Rows of vines running up to a white farmhouse. */
export function vineyard(brush: Brush): string {
  const { far, middle, near } = brush.palette;
  const house = brush.pick([250, 520]);
  return [
    sky(brush, 300),
    hills(brush, 320, 130, far),
    hills(brush, 352, 56, middle),
    poplars(brush, house - 74),
    farmhouse(brush, house),
    poplars(brush, house + 146),
    hills(brush, 396, 14, near),
    rows(brush),
  ].join('');
}

function rows(brush: Brush): string {
  const { middle, far, accent } = brush.palette;
  const vanishing = brush.between(340, 460);
  return brush.repeat(11, (index) => {
    const foot = -500 + index * 180;
    const vines = brush.repeat(13, (step) => {
      // `t` is 0 at step 0, far away, and 1 at step 12, close by. The exponent bunches the distant
      // vines: step 6 gives about 0.31, so y is about 464 and r about 12, whereas an even spread
      // would give 505.5 and 17.5.
      const t = (step / 12) ** 1.7;
      // At `t` = 0 a row already has 12% of its distance from the vanishing point, so the rows
      // don't all start in one spot.
      const [x, y] = [vanishing + (foot - vanishing) * (0.12 + 0.88 * t), 398 + 215 * t];
      const r = 4 + 27 * t;
      const grapes = brush.chance(0.28)
        ? circle(Math.round(x + r * 0.2), Math.round(y), Math.round(r * 0.3), accent)
        : '';
      return circle(Math.round(x), Math.round(y), Math.round(r), brush.pick([middle, middle, far])) + grapes;
    });
    return vines;
  });
}

/**
 * `x` is not the left edge: the walls run from x - 44 to x + 124.
 */
function farmhouse({ palette }: Brush, x: number): string {
  const { near, light, accent } = palette;
  return [
    shape(`M${x - 50} 346 L${x - 34} 318 H${x + 114} L${x + 130} 346 Z`, near),
    rectangle(x - 44, 344, 168, 46, light),
    shape(`M${x + 14} 390 V330 Q${x + 16} 300 ${x + 40} 292 Q${x + 64} 300 ${x + 66} 330 V390 Z`, light),
    rectangle(x + 31, 358, 18, 32, near, 'rx="2"'),
    [-26, -2, 78, 100].map((dx) => rectangle(x + dx, 356, 12, 17, accent, 'rx="1" opacity="0.85"')).join(''),
    circle(x + 40, 322, 5, near, 0.7),
  ].join('');
}

function poplars(brush: Brush, x: number): string {
  return brush.repeat(3, (index) => {
    // Both sides of a tree bulge at the same height: one control point is 0.6 of the rise above
    // the foot, the other 0.4 below the tip.
    const [left, rise] = [x + index * 19, brush.between(66, 104)];
    return (
      shape(`M${left} 396 q-13 ${-rise * 0.6} 0 ${-rise} q13 ${rise * 0.4} 0 ${rise}`, brush.palette.near) +
      line(`M${left} 398 v-12`, brush.palette.near, 3)
    );
  });
}
