/*
 * Paints a skyline on a shared shore line, from distant houses through the hotel and towers to
 * near houses and palms. The finished town is one string, painted between lowSun and river and
 * also passed to river. The towers are made of overlapping shapes that reach down to the shore, so
 * their order decides what stays visible.
 */
import type { Brush } from '../brush.ts';
import { palm } from '../evenings/rooftop.ts';
import { place } from '../evenings/night.ts';
import { houses } from '../scenes/city.ts';
import { circle, glow, line, rectangle, shape } from '../shapes.ts';
import { lowSun, river, windows } from './wide.ts';

/**
 * sailHotel writes this height out as 420, so the two must change together.
 */
const shore = 420;

/** The tallest tower above its neighbours, and a hotel shaped like a sail. */
export function dubai(brush: Brush): string {
  const { far, near } = brush.palette;
  const town = [
    place(houses(brush, far, 400, 150, 0.12), [400, 400], [450, shore], 1.15),
    sailHotel(brush),
    twisted(brush, 528, 286),
    twisted(brush, 756, 270),
    tallest(brush, 646),
    place(houses(brush, near, 400, 44, 0.6), [400, 400], [450, shore], 1.15),
    palm(brush, 130, 352, 0.5),
    palm(brush, 344, 368, 0.4),
    palm(brush, 806, 346, 0.54),
  ].join('');
  return [lowSun(brush, shore, 400, 270), town, river(brush, shore, town)].join('');
}

/** A tower that gets narrower on alternating sides, with a needle on top. */
function tallest(brush: Brush, x: number): string {
  const { middle, near, light } = brush.palette;
  // Distances from x to the left and right sides, and the top. Entries go from the widest and
  // lowest to the narrowest and highest; the search for floor lines relies on this order.
  const steps = [
    [30, 26, 372],
    [26, 26, 344],
    [26, 20, 318],
    [20, 20, 292],
    [20, 14, 266],
    [14, 14, 240],
    [14, 8, 214],
    [8, 8, 190],
    [4, 4, 166],
  ];
  // The boxes all reach the shore, so higher ones stand inside the wider ones and no gaps appear.
  const storeys = steps.map(([left, right, top]) =>
    rectangle(x - left, top, left + right, shore - top, middle, 'rx="2"'),
  );
  const floors = brush.repeat(26, (index) => {
    const y = 196 + index * 8.6;
    // Finds the step whose top lies less than 30 above the line. Where two match, findLast takes
    // the narrower: y = 196 fits the tops 190 and 166 and gets 166, so the line stays within the
    // wall. The lowest line, y = 411, matches none and uses the widest step.
    const [left, right] = steps.findLast(([, , top]) => top <= y - 2 && y - 2 < top + 30) ?? steps[0];
    return line(`M${x - left + 3} ${y} H${x + right - 3}`, light, 2, `opacity="0.${brush.between(3, 8)}"`);
  });
  return [
    glow(x, 240, 150, 0.5),
    ...storeys,
    rectangle(x + 2, 166, 3, shore - 166, near, 'opacity="0.3"'),
    floors,
    line(`M${x} 168 V112`, middle, 3),
    glow(x, 112, 22),
    circle(x, 112, 2.4, light),
  ].join('');
}

function sailHotel({ palette, repeat }: Brush): string {
  const { middle, light, accent } = palette;
  // The twelve numbers are the right ends of the floor lines and follow the curve of the sail.
  // Their count must equal the repeat count, or a line would end at `undefined`.
  return [
    glow(240, 330, 140, 0.5),
    shape('M196 420 V222 Q298 280 300 420 Z', light),
    shape('M204 420 V246 Q280 296 284 420 Z', accent, 'opacity="0.55"'),
    repeat(12, (index) =>
      line(
        `M204 ${262 + index * 13.4} H${[222, 238, 250, 259, 266, 271, 275, 278, 280, 282, 283, 284][index]}`,
        '#fff',
        1.6,
        'opacity="0.6"',
      ),
    ),
    line('M196 420 V196', middle, 6),
    shape('M190 250 h-26 l8 8 h18 Z', middle),
  ].join('');
}

function twisted(brush: Brush, x: number, top: number): string {
  const { middle, near } = brush.palette;
  // The roof slants, with its left corner 16 lower than the right. The second shape shares the
  // right side of the first and shades it.
  return [
    shape(
      `M${x - 24} ${shore} Q${x - 30} ${top + 60} ${x - 18} ${top + 16} L${x + 18} ${top} Q${x + 30} ${top + 60} ${x + 24} ${shore} Z`,
      middle,
    ),
    shape(
      `M${x + 4} ${shore} Q${x + 14} ${top + 60} ${x + 2} ${top + 8} L${x + 18} ${top} Q${x + 30} ${top + 60} ${x + 24} ${shore} Z`,
      near,
      'opacity="0.35"',
    ),
    windows(brush, [x - 18, top + 26, x + 18, shore - 20], [4, 6], 0.55),
  ].join('');
}
