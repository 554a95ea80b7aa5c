/*
 * Stages a dance floor around one fixed point, (400, 170), where the ball hangs and from which the
 * rays and the glow spread. Scattered lights, rays and dancers are prepared first, then joined
 * from back to front, with the dancers over the floor tiles.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, glow, line, rectangle, shape, width } from '../shapes.ts';

/** People dancing under a mirror ball. */
export function dance(brush: Brush): string {
  const { middle, near, light, accent } = brush.palette;
  const spots = brush.repeat(46, () =>
    ellipse(
      brush.between(0, 800),
      brush.between(20, 440),
      brush.between(6, 16),
      brush.between(4, 9),
      brush.pick([light, accent, '#fff']),
      brush.between(2, 6) / 10,
    ),
  );
  const rays = brush.repeat(7, (index) =>
    shape(`M400 170 L${index * 140 - 120} 600 h110 Z`, 'url(#beam)', `opacity="0.${brush.between(1, 3)}"`),
  );
  const dancers = brush.repeat(7, (index) => dancer(brush, 76 + index * 108, brush.between(560, 590)));
  return [
    background(near),
    background('url(#stage)'),
    rays,
    spots,
    glow(400, 170, 260, 0.8),
    line('M400 0 V90', middle, 4),
    mirrorBall(brush),
    rectangle(0, 500, width, 100, middle, 'opacity="0.7"'),
    brush.repeat(10, (index) =>
      rectangle(index * 84, 508, 76, 92, brush.pick([accent, light, middle]), 'opacity="0.28"'),
    ),
    dancers,
  ].join('');
}

export function mirrorBall(brush: Brush): string {
  const mirrors = brush.repeat(110, (index) => {
    // Splits the index into 11 columns from -5 to 5 and 10 rows from -4.5 to 4.5, centred on the
    // ball.
    const [column, row] = [(index % 11) - 5, Math.floor(index / 11) - 4.5];
    // Narrows each row to the circle's outline: about 0.995 near the middle and 0.5 at row 4.5.
    // The floor of 0 keeps the root real if rows are added.
    const reach = Math.sqrt(Math.max(0, 1 - (row / 5.2) ** 2));
    // The sine crowds tiles towards the edge as on a sphere: near the middle row, columns 0 and 1
    // lie about 20 apart, columns 4 and 5 only about 8.
    const x = Math.round(400 + Math.sin((column / 5.6) * 1.45) * 78 * reach);
    return rectangle(
      x - 6,
      Math.round(164 + row * 15.4),
      12,
      12,
      brush.pick(['#fff', '#d7dbe8', '#aab2c8', '#7e879f']),
      'rx="2"',
    );
  });
  return circle(400, 170, 84, '#59617a') + mirrors + ellipse(372, 136, 22, 14, '#fff', 0.6);
}

/**
 * The figure is drawn upwards from (0, 0) at floor level, so the sway pivots at the feet.
 */
function dancer(brush: Brush, x: number, floor: number): string {
  const ink = brush.palette.near;
  const sway = brush.between(-14, 14);
  const arms = brush.pick([
    `M-24 -150 L-52 -196 L-34 -232 M24 -150 L56 -186 L46 -228`,
    `M-24 -150 L-58 -124 L-38 -92 M24 -150 L50 -200 L36 -240`,
    `M-24 -150 L-50 -206 L-20 -238 M24 -150 L60 -136 L78 -168`,
  ]);
  const skirt = brush.chance(0.5) ? shape('M-26 -104 H26 L46 -48 H-46 Z', ink) : '';
  return `<g transform="translate(${x} ${floor}) rotate(${sway})">${[
    circle(0, -186, 23, ink),
    shape('M-27 -156 Q0 -172 27 -156 L24 -84 H-24 Z', ink),
    skirt,
    line(arms, ink, 13, 'stroke-linejoin="round"'),
    line('M-13 -90 L-24 -42 L-18 10 M13 -90 L28 -46 L20 10', ink, 16, 'stroke-linejoin="round"'),
  ].join('')}</g>`;
}
