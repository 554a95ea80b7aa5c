/*
 * Sets a bowl of food on a table beneath a hanging lamp, with a candle on one side and a glass on
 * the other. The room and the light come first, then the table, then the objects. The bowl is
 * split into a dark opening and a front wall with the food between them, which is what makes the
 * food look contained. The chopsticks go on last.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, glow, line, rectangle, shape, steam, width } from '../shapes.ts';

/** A steaming bowl under a lamp. */
export function dinner(brush: Brush): string {
  const { far, middle, near, light, accent } = brush.palette;
  // The table's colour, near, is not among the choices, so the bowl is not painted in it.
  const bowl = brush.pick([light, accent, far]);
  return [
    background('url(#room)'),
    line('M400 0 V92', near, 4),
    shape('M400 120 L130 600 H670 Z', 'url(#beam)', 'opacity="0.5"'),
    glow(400, 150, 300, 0.6),
    shape('M330 152 Q334 88 400 88 Q466 88 470 152 Z', accent),
    ellipse(400, 152, 70, 9, light),
    rectangle(0, 448, width, 152, near),
    ellipse(400, 470, 400, 34, middle, 0.75),
    glow(400, 470, 260, 0.4),
    candle(brush, brush.pick([150, 172])),
    wineGlass(brush, 634),
    ellipse(400, 496, 158, 15, near, 0.55),
    steam(400, 352, 150),
    ellipse(400, 386, 146, 26, near, 0.9),
    food(brush),
    shape('M254 386 C258 462 322 496 400 496 C478 496 542 462 546 386 C520 418 280 418 254 386 Z', bowl),
    line('M262 424 C300 452 500 452 538 424', near, 5, 'opacity="0.25"'),
    shape('M270 412 C280 454 318 478 356 486 C316 470 292 448 284 414 Z', '#fff', 'opacity="0.35"'),
    line('M446 372 L612 286 M462 380 L626 306', brush.pick([middle, near]), 6),
  ].join('');
}

/**
 * The rounds cover the base ellipse and the leaves cover both. The bowl's front wall, painted
 * later, sags to about y 410 in the middle and hides what lies below its edge.
 */
function food(brush: Brush): string {
  const leaves = brush.repeat(5, () => {
    const [x, y] = [brush.between(310, 480), brush.between(362, 384)];
    // Rotating about the leaf's own x and y turns it in place, since its outline runs from x - 20
    // to x + 20.
    const turn = brush.between(-60, 60);
    return `<g transform="rotate(${turn} ${x} ${y})">${shape(`M${x - 20} ${y} q20 -16 40 0 q-20 16 -40 0`, brush.pick(['#6f9a4a', '#8fb35c', '#4f7d49']))}</g>`;
  });
  const rounds = brush.repeat(6, () =>
    circle(
      brush.between(300, 500),
      brush.between(370, 390),
      brush.between(10, 19),
      brush.pick(['#e2603f', '#f3b64c', '#fff1cf', '#c94a4a']),
    ),
  );
  return ellipse(400, 384, 128, 20, '#e9b66a') + rounds + leaves;
}

/**
 * Only x varies; the heights are fixed, with the wax from y 408 to 474, so a reused candle needs a
 * surface at that level.
 */
export function candle({ palette }: Brush, x: number): string {
  const { light, accent } = palette;
  return [
    glow(x, 384, 120, 0.8),
    rectangle(x - 13, 408, 26, 66, light, 'rx="5" opacity="0.9"'),
    shape(`M${x} 366 q14 22 0 36 q-14 -14 0 -36`, accent),
    shape(`M${x} 380 q7 12 0 20 q-7 -8 0 -20`, '#fff6d0'),
  ].join('');
}

function wineGlass({ palette }: Brush, x: number): string {
  const { light } = palette;
  // The stem starts at y 408, slightly above the bowl's lowest point at 412, so they overlap. Left
  // and right path numbers mirror each other about x and should be changed in pairs.
  return [
    ellipse(x, 488, 36, 6, light, 0.6),
    rectangle(x - 2, 408, 4, 80, light, 'opacity="0.7"'),
    shape(
      `M${x - 34} 310 C${x - 44} 380 ${x - 22} 412 ${x} 412 C${x + 22} 412 ${x + 44} 380 ${x + 34} 310 Z`,
      light,
      'opacity="0.28"',
    ),
    shape(
      `M${x - 39} 356 C${x - 36} 392 ${x - 18} 408 ${x} 408 C${x + 18} 408 ${x + 36} 392 ${x + 39} 356 Z`,
      '#8c2f45',
    ),
    line(`M${x - 26} 330 q-6 26 0 46`, '#fff', 4, 'opacity="0.5"'),
  ].join('');
}
