/*
 * Builds a market scene as one string of shapes, painted from back to front, so a later entry
 * covers an earlier one. The backdrop and bunting come first, then three stalls, then five
 * visitors who may stand before them. The helpers take a centre x and place everything relative to
 * it, drawing their colours from the shared brush.
 */
import type { Brush } from '../brush.ts';
import { circle, ellipse, line, rectangle, shape, sky, width } from '../shapes.ts';

const produce = ['#e2603f', '#f3b64c', '#8fb35c', '#c93d54', '#f08a24', '#6c4c99', '#fff1cf'];

/** Stalls in a row on a bright morning. */
export function market(brush: Brush): string {
  const { far, middle, near, light } = brush.palette;
  const flags = brush.repeat(13, (index) => {
    // Half a sine wave makes the string of flags sag: y is 62 at index 0, 88 at index 6 and 62
    // again at index 12.
    const [x, y] = [index * 64 + 10, 62 + Math.round(26 * Math.sin((index / 12) * Math.PI))];
    return shape(`M${x} ${y} h34 l-17 34 Z`, brush.pick([...produce.slice(0, 5), light]));
  });
  return [
    sky(brush, 330),
    brush.repeat(10, (index) =>
      rectangle(index * 86 - 12, 360 - brush.between(60, 170), 82, 260, far, 'opacity="0.8"'),
    ),
    rectangle(0, 470, width, 130, middle),
    shape('M0 500 H800 V600 H0 Z', near, 'opacity="0.5"'),
    line('M0 58 Q400 110 800 58', near, 2.5),
    flags,
    stall(brush, 140),
    stall(brush, 400),
    stall(brush, 660),
    brush.repeat(5, (index) => visitor(brush, 90 + index * 156 + brush.between(-20, 20))),
  ].join('');
}

function stall(brush: Brush, x: number): string {
  const { near, light } = brush.palette;
  const colour = brush.pick(['#c8553d', '#2a9d8f', '#e09f3e', '#457b9d', '#8c2f39']);
  const stripes = Array.from({ length: 6 }, (_, index) => {
    // Six stripes of 36 cover x - 108 to x + 108, the width of the counter top below.
    const left = x - 108 + index * 36;
    return shape(`M${left + 8} 236 h28 l5 56 a18 13 0 0 1 -36 0 Z`, index % 2 ? light : colour);
  });
  const crates = brush.repeat(3, (crate) => {
    const fruit = brush.pick(produce);
    const left = x - 94 + crate * 64;
    // Fruit lies five in the lower row at y 396 and four above at 385. The crate comes after it
    // and hides the bottom of the lower row.
    return (
      brush.repeat(9, (index) => circle(left + 8 + (index % 5) * 12, 396 - Math.floor(index / 5) * 11, 8, fruit)) +
      rectangle(left, 398, 60, 26, '#b9834f', 'rx="3"') +
      line(`M${left + 4} 411 h52`, '#8a5a34', 2.5, 'opacity="0.7"')
    );
  });
  return [
    line(`M${x - 100} 250 V500 M${x + 100} 250 V500`, near, 7),
    rectangle(x - 96, 300, 192, 100, near, 'opacity="0.35"'),
    circle(x, 338, 18, near, 0.8) + ellipse(x, 392, 34, 36, near, 0.8),
    crates,
    rectangle(x - 108, 424, 216, 12, '#8a5a34'),
    rectangle(x - 102, 436, 204, 66, colour),
    rectangle(x - 102, 436, 204, 66, '#000', 'opacity="0.14"'),
    stripes.join(''),
    rectangle(x - 104, 228, 212, 10, near, 'rx="4"'),
  ].join('');
}

function visitor(brush: Brush, x: number): string {
  const ink = brush.palette.near;
  const floor = brush.between(566, 592);
  // The bag hangs from y floor - 62, where the arm ends, so the two must move together.
  const bag = brush.chance(0.6) ? rectangle(x + 26, floor - 62, 28, 34, brush.pick(produce), 'rx="4"') : '';
  return (
    circle(x, floor - 134, 19, ink) +
    shape(
      `M${x - 25} ${floor - 108} Q${x} ${floor - 122} ${x + 25} ${floor - 108} L${x + 22} ${floor} H${x - 22} Z`,
      ink,
    ) +
    line(`M${x + 22} ${floor - 100} L${x + 38} ${floor - 62}`, ink, 9) +
    bag
  );
}
