/*
 * Maps dish names to scene functions that share one setting. Each entry wraps a food drawer, local
 * or imported, in a function that takes a brush, lays a cloth and hands the drawer to the plate.
 * Food drawers therefore work around their own origin and know nothing of the final position.
 * Adding a dish means writing such a drawer and wrapping it in the table.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, line, rectangle, shape } from '../shapes.ts';
import { fruits, greens, pasta, pizza, plate, salad, scatter } from './table.ts';

/** Pictures of a single dish, on a plate seen from above. The food is drawn within a radius of 75 around (0, 0). */
export const dishes = {
  bread: plated(bread),
  cheese: plated(cheese),
  chicken: plated((brush) => roast(brush, '#d9913f', '#f0b868')),
  fish: plated(fish),
  icecream: plated(iceCream),
  olives: plated(olives),
  pasta: plated(pasta),
  pizza: plated(pizza),
  salad: plated(salad),
  soup: plated(soup),
  squid: plated(squid),
  steak: plated((brush) => roast(brush, '#6b3a2a', '#8d5238')),
  tart: plated(tart),
};

/**
 * Runs while the module loads, when the table is built, but draws nothing until the returned
 * function is called. The table stands above the helpers, so this and the drawers passed by name
 * rely on function hoisting; turned into const arrows, they would throw at load.
 */
function plated(food: (brush: Brush) => string): (brush: Brush) => string {
  return (brush) => {
    const { far, middle, near, light } = brush.palette;
    // The plate is given light, which is not among the cloth colours picked here.
    const cloth = background(brush.pick([middle, near, far])) + background('url(#fall)');
    return cloth + plate(brush, 400, 300, 250, light, food);
  };
}

function bread(brush: Brush): string {
  // Slices sit 34 apart and 7 lower each time, at y -12, -5 and 2, so each overlaps the one
  // before. Translating before rotating lets each tilt about its own centre.
  const slices = [-34, 0, 34].map(
    (x, index) =>
      `<g transform="translate(${x} ${index * 7 - 12}) rotate(${brush.between(-10, 10)})">${shape('M-26 30 V-12 Q-34 -36 0 -36 Q34 -36 26 -12 V30 Z', '#a8642c')}${shape('M-20 25 V-11 Q-26 -30 0 -30 Q26 -30 20 -11 V25 Z', '#f0cf98')}${circle(-6, -8, 3, '#d9a968')}${circle(7, 6, 4, '#d9a968')}</g>`,
  );
  return slices.join('') + rectangle(-13, 36, 26, 17, '#fff0a8', 'rx="4"') + circle(-4, 42, 1.5, '#fff');
}

function cheese(brush: Brush): string {
  const wedge = (x: number, y: number, turn: number, colour: string) =>
    `<g transform="translate(${x} ${y}) rotate(${turn})">${shape('M-34 16 L30 -18 L34 18 Z', colour)}${line('M-34 16 L34 18', '#fff6dc', 6)}</g>`;
  // Fills a 3 by 3 block: index 4 falls at (40, 29). The last grape, at (52, 40), reaches about 74
  // from the centre, just inside the limit of 75.
  const grapes = brush.repeat(9, (index) =>
    circle(28 + (index % 3) * 12, 18 + Math.floor(index / 3) * 11, 8, '#6b3a6b'),
  );
  const crackers = brush.repeat(
    3,
    (index) => circle(-44 + index * 17, 40, 15, '#e0ac66') + circle(-44 + index * 17, 40, 2, '#a8642c'),
  );
  return (
    wedge(-20, -38, 6, '#f3c64c') + wedge(30, -16, 40, '#f7ecd0') + wedge(-34, 4, -14, '#e9a23b') + crackers + grapes
  );
}

function fish(brush: Brush): string {
  const scales = brush.repeat(5, (index) => line(`M${-22 + index * 13} -14 q8 14 0 28`, '#fff', 2, 'opacity="0.45"'));
  const body = shape('M-62 0 C-44 -34 16 -34 44 -5 L70 -24 Q62 0 70 24 L44 5 C16 34 -44 34 -62 0 Z', '#c98f63');
  // Slices of radius 14 placed at -16 and 12 are 28 apart, so they just touch.
  const lemon = (x: number) =>
    circle(x, 44, 14, '#e9c02f') + circle(x, 44, 11, '#fff0a0') + line(`M${x - 9} 44 H${x + 9}`, '#fff', 2);
  const leaves = brush.repeat(6, (index) =>
    shape(`M${-46 + index * 17} -46 q9 -12 18 0 q-9 12 -18 0`, brush.pick(greens)),
  );
  return leaves + body + scales + circle(-46, -5, 3.5, '#2b2420') + lemon(-16) + lemon(12);
}

function iceCream(brush: Brush): string {
  const colours = ['#f7dd9b', '#f3b0a0', '#fff6e4', '#9c6a4a'];
  // A whole number is needed here, as it indexes the colours. The remainder wraps the run, so a
  // start of 3 gives entries 3, 0 and 1, and the three scoops differ.
  const first = brush.between(0, 3);
  const scoops = [
    [-26, 14],
    [26, 14],
    [0, -26],
  ].map(([x, y], index) => circle(x, y, 31, colours[(first + index) % 4]) + ellipse(x - 10, y - 13, 9, 5, '#fff', 0.5));
  return (
    shape('M6 -30 L44 -72 L56 -34 Z', '#d99a52') +
    scoops.join('') +
    scatter(brush, 9, 40, () => circle(0, 0, 3, '#8c2f45'))
  );
}

function olives(brush: Brush): string {
  // Passing a function instead of finished markup lets each olive pick its own colour.
  return scatter(brush, 22, 60, () => {
    const olive = ellipse(0, 0, 13, 10, brush.pick(['#8a9a3c', '#6f7f2e', '#4a3148']));
    return olive + ellipse(-4, -4, 4, 2, '#fff', 0.5) + circle(9, 0, 3, '#d8502f');
  });
}

function roast(brush: Brush, colour: string, shine: string): string {
  // Moving out by 54 and then rotating from -30 to 38 degrees lays the potatoes along an arc under
  // the meat, from lower right to lower left.
  const potatoes = brush.repeat(
    5,
    (index) =>
      `<g transform="rotate(${index * 17 - 30}) translate(0 54)">${ellipse(0, 0, 14, 11, '#f0c668')}${ellipse(-3, -4, 5, 3, '#fff', 0.4)}</g>`,
  );
  const meat = shape(
    'M-56 -6 C-60 -44 -12 -56 18 -46 C50 -38 66 -12 48 10 C34 30 -4 24 -26 26 C-44 28 -54 14 -56 -6 Z',
    colour,
  );
  const marks = brush.repeat(4, (index) => line(`M${-38 + index * 22} 12 l18 -46`, '#2b1a14', 4, 'opacity="0.4"'));
  const light = line('M-46 -14 C-42 -36 -10 -46 14 -40', shine, 6);
  const herbs = brush.repeat(4, (index) => shape(`M${-22 + index * 13} -8 q7 -9 14 0 q-7 9 -14 0`, brush.pick(greens)));
  return potatoes + meat + marks + light + herbs;
}

function soup(brush: Brush): string {
  // Broth and cream are picked together so that the swirl suits the soup.
  const [broth, cream] = brush.pick([
    ['#d9702f', '#ffe0b0'],
    ['#b8372f', '#ffd9c4'],
    ['#8a9a4a', '#f0f2cc'],
  ]);
  const swirl = line('M-34 6 C-30 -34 30 -34 32 2 C32 26 -8 28 -10 4 C-10 -10 10 -12 12 0', cream, 6, 'opacity="0.85"');
  const herbs = scatter(brush, 9, 54, () => shape('M-6 0 q6 -7 12 0 q-6 7 -12 0', brush.pick(greens)));
  return circle(0, 0, 72, broth) + circle(0, 0, 72, '#fff', 0.06) + swirl + herbs;
}

function squid(brush: Brush): string {
  // Two half arcs are needed because SVG drops an arc that ends where it starts. The 6-wide stroke
  // over the 9-wide one leaves a 1.5 border on both sides.
  const ring = () =>
    `<g>${line('M-15 0 a15 12 0 1 0 30 0 a15 12 0 1 0 -30 0', '#c9802f', 9)}${line('M-15 0 a15 12 0 1 0 30 0 a15 12 0 1 0 -30 0', '#f0b860', 6)}</g>`;
  return scatter(brush, 11, 56, ring) + circle(0, 0, 22, '#fff') + circle(0, 0, 18, '#a9c47a');
}

function tart(brush: Brush): string {
  const filling = brush.pick(['#f7d460', '#5a3022', '#fff0d4', '#e9a95c']);
  // Eighteen crimps at 20 degrees close the full circle. The base, painted next with radius 58,
  // covers their inner halves and leaves a scalloped edge.
  const crimps = brush.repeat(
    18,
    (index) => `<g transform="rotate(${index * 20})">${circle(58, 0, 11, '#c98a45')}</g>`,
  );
  const berries = scatter(brush, 12, 44, () => circle(0, 0, 8, brush.pick(fruits)) + circle(-2, -3, 2.5, '#fff', 0.6));
  return crimps + circle(0, 0, 58, '#e0a55c') + circle(0, 0, 51, filling) + berries;
}
