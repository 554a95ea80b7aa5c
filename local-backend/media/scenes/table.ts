/*
 * Sets three plates, cutlery and two drinks on a cloth seen from above. A dish is a function that
 * draws around the origin, and the plate helper turns, scales and moves the result into place, so
 * dishes know nothing of their position or size. The scatter helper spreads toppings and leaves
 * for all three dishes. The plate, the dishes and their colours are exported for use elsewhere.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, line, rectangle, shape } from '../shapes.ts';

export const greens = ['#6f9a4a', '#8fb35c', '#4f7d49'];
export const fruits = ['#e2603f', '#f3b64c', '#c94a4a', '#f08a5d', '#fff1cf'];

/** A full table, seen from above. */
export function table(brush: Brush): string {
  const { far, middle, near, light, accent } = brush.palette;
  // Cloth and plate colours are picked as a pair so that the plates stand out from the cloth.
  const [cloth, plates] = brush.pick([
    [middle, light],
    [near, light],
    [far, '#fffdf6'],
  ]);
  const dishes = [salad, pizza, pasta];
  // This is used as an array index, so it must be a whole number. The other plates step on from it
  // modulo 3, so each dish appears once: 2 puts pasta in the middle, salad on the left and pizza
  // on the right.
  const first = brush.between(0, 2);
  return [
    background(cloth),
    background('url(#fall)'),
    `<g transform="rotate(${brush.between(-14, 14)} 400 300)">${rectangle(-200, 214, 1200, 172, accent, 'opacity="0.5"')}${rectangle(-200, 226, 1200, 4, light, 'opacity="0.5"')}${rectangle(-200, 370, 1200, 4, light, 'opacity="0.5"')}</g>`,
    plate(brush, 400, 300, 158, plates, dishes[first]),
    plate(brush, 92, brush.between(110, 170), 128, plates, dishes[(first + 1) % 3]),
    plate(brush, 722, brush.between(440, 490), 134, plates, dishes[(first + 2) % 3]),
    cutlery(light),
    drink(brush, 640, 150),
    drink(brush, 176, 474),
  ].join('');
}

export function plate(
  brush: Brush,
  x: number,
  y: number,
  r: number,
  colour: string,
  dish: (brush: Brush) => string,
): string {
  // All plates are drawn with a radius of 100 and scaled by r / 100, so 158 becomes 1.58. The
  // faint disc of 80 under one of 77 leaves a thin ring that marks the well, and a dish should
  // stay inside it.
  const rim = circle(0, 0, 100, colour) + circle(0, 0, 80, '#000', 0.05) + circle(0, 0, 77, colour);
  const content = `<g transform="rotate(${brush.between(0, 360)})">${dish(brush)}</g>`;
  return `<g transform="translate(${x} ${y}) scale(${r / 100})">${circle(5, 9, 101, '#000', 0.2)}${rim}${content}</g>`;
}

export function salad(brush: Brush): string {
  const leaves = brush.repeat(26, () => {
    // The leaf is moved outwards and then turned about the centre, so it points away from the
    // middle at any angle.
    const [angle, away] = [brush.between(0, 360), brush.between(4, 38)];
    return `<g transform="rotate(${angle}) translate(${away} 0)">${shape('M-18 0 q18 -20 36 0 q-18 20 -36 0', brush.pick(greens))}${line('M-12 0 H12', '#fff', 1, 'opacity="0.35"')}</g>`;
  });
  return leaves + scatter(brush, 8, 44, () => circle(0, 0, 8, brush.pick(fruits)) + circle(-2, -2, 3, '#fff', 0.35));
}

export function pizza(brush: Brush): string {
  // Three full diameters, 60 degrees apart, give six slices. They are added last so that the cuts
  // run across the toppings.
  const cuts = brush.repeat(3, (index) =>
    line('M-70 0 H70', '#a8642c', 1.5, `opacity="0.7" transform="rotate(${index * 60})"`),
  );
  const toppings =
    scatter(brush, 9, 52, () => circle(0, 0, 10, '#fff4dc')) + scatter(brush, 8, 52, () => circle(0, 0, 7, '#b8372f'));
  const basil = scatter(brush, 6, 46, () => shape('M-9 0 q9 -9 18 0 q-9 9 -18 0', brush.pick(greens)));
  return (
    circle(0, 0, 72, '#d99a52') +
    circle(0, 0, 62, '#e2603f') +
    circle(0, 0, 60, '#f3b64c', 0.55) +
    toppings +
    basil +
    cuts
  );
}

export function pasta(brush: Brush): string {
  const strands = brush.repeat(13, (index) => {
    // Radii grow from 16 to 52, and each strand is three quarters of a flattened loop. Turning
    // each by a further 47 degrees keeps the open quarters from lining up.
    const r = 16 + index * 3;
    return line(
      `M${-r} 0 a${r} ${r * 0.86} 0 1 1 ${r} ${Math.round(r * 0.86)}`,
      brush.pick(['#f2cf80', '#eabf66', '#f7dd9b']),
      5,
      `transform="rotate(${index * 47})"`,
    );
  });
  return (
    circle(0, 0, 58, '#e9b95d') +
    strands +
    circle(0, 0, 20, '#c94a3a') +
    scatter(brush, 6, 28, () => shape('M-8 0 q8 -9 16 0 q-8 9 -16 0', brush.pick(greens)))
  );
}

export function scatter(brush: Brush, count: number, reach: number, draw: () => string): string {
  return brush.repeat(count, (index) => {
    // Each item has an equal sector and strays up to 16 degrees: with a count of 8, index 3 lands
    // between 119 and 151. Pure chance could leave bunches and bare patches.
    const angle = (index * 360) / count + brush.between(-16, 16);
    return `<g transform="rotate(${angle}) translate(${brush.between(reach / 3, reach)} 0)">${draw()}</g>`;
  });
}

function cutlery(metal: string): string {
  // The fork at x 214 and the knife at 586 flank the middle plate, which spans 242 to 558; a
  // larger plate would need them moved.
  const fork =
    line('M214 262 V404', metal, 7) +
    line('M203 214 V244 Q203 262 214 262 Q225 262 225 244 V214 M214 214 V262', metal, 4);
  const knife = line('M586 300 V404', metal, 8) + shape('M581 306 V212 Q596 226 593 306 Z', metal);
  return `<g opacity="0.92">${fork}${knife}</g>`;
}

function drink(brush: Brush, x: number, y: number): string {
  const juice = brush.pick(['#8c2f45', '#e9a23b', '#d8e0a0', '#e57f5a']);
  return [
    circle(x + 5, y + 9, 47, '#000', 0.16),
    circle(x, y, 46, '#fff', 0.5),
    circle(x, y, 38, juice),
    ellipse(x - 13, y - 15, 12, 7, '#fff', 0.5),
    circle(x + 12, y + 9, 12, '#fff', 0.28),
  ].join('');
}
