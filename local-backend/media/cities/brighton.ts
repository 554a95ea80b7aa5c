/*
 * Assembles an SVG scene, 900 units wide, of a pier at sunset. The helpers return markup strings,
 * and their order is the painting order. The pier is built first as one string because it is
 * needed twice: river receives it, and it is then painted over the water. Buildings stand on the
 * shared deck height, and y grows downwards, so smaller values are higher.
 */
import type { Brush } from '../brush.ts';
import { circle, ellipse, glow, line, rectangle, shape } from '../shapes.ts';
import { wheel } from './wheel.ts';
import { lowSun, river } from './wide.ts';

const horizon = 404;
const deck = 366;

/** Brighton's pier with its lights on. */
export function brighton(brush: Brush): string {
  const { far, middle, near, light } = brush.palette;
  // Collects path data rather than elements, so one line call can stroke the posts and their
  // crossed braces together.
  const legs = brush.repeat(24, (index) => {
    const x = 16 + index * 34;
    return `M${x} ${deck} V442 M${x} ${deck + 8} l34 34 M${x + 34} ${deck + 8} l-34 34`;
  });
  const bulbs = brush.repeat(56, (index) => circle(8 + index * 14.7, deck + 7, 2.2, light));
  // The deck comes after the buildings and covers their feet.
  const pier = [
    wheel(brush, 214, 296, 62, deck),
    pavilion(brush, 400, 190),
    slide(brush, 640),
    pavilion(brush, 738, 92),
    hut(brush, 76),
    hut(brush, 296),
    hut(brush, 560),
    rectangle(0, deck, 826, 12, near),
    line(`M0 ${deck - 12} H826`, near, 2),
    bulbs,
  ].join('');
  // The legs are painted after the water and before the deck, which hides their tops. The last
  // rectangle refers to the id `fall`, which the enclosing SVG has to define.
  return [
    lowSun(brush, horizon, 520, 340),
    shape(`M900 ${horizon} V372 Q860 380 842 ${horizon} Z`, far),
    river(brush, horizon, pier),
    line(legs, near, 2.6),
    pier,
    gull(300, 190, 1),
    gull(352, 214, 0.7),
    gull(700, 172, 0.8),
    shape('M0 592 Q220 566 470 590 T900 582 V640 H0 Z', middle),
    shape('M0 592 Q220 566 470 590 T900 582', 'none', `stroke="${light}" stroke-width="3" opacity="0.5"`),
    rectangle(0, 560, 900, 80, 'url(#fall)'),
  ].join('');
}

/** An onion dome between two small ones, on a long hall with arched windows. */
function pavilion({ palette, repeat }: Brush, x: number, w: number): string {
  const { middle, near, light, accent } = palette;
  // Sizes follow from r: with y = 304 and r = 26 the base is 36.4 wide and the tip lies at 304 -
  // 57.2 = 246.8.
  const dome = (cx: number, y: number, r: number) =>
    shape(
      `M${cx - r * 0.7} ${y} C${cx - r * 1.5} ${y - r} ${cx - r * 0.3} ${y - r * 1.3} ${cx} ${y - r * 2.2} C${cx + r * 0.3} ${y - r * 1.3} ${cx + r * 1.5} ${y - r} ${cx + r * 0.7} ${y} Z`,
      light,
    ) + line(`M${cx} ${y - r * 2.1} v-10`, light, 2);
  // Allows about 17 units for a window that is 10 wide: a hall of 190 gets 11 windows, one of 92
  // gets 5.
  const arches = Math.floor(w / 17);
  // The halls are painted after the domes, so they hide the flat bases.
  return [
    glow(x, deck - 40, w * 0.8, 0.4),
    dome(x, 304, w > 100 ? 26 : 18),
    dome(x - w / 2 + 12, 322, 10),
    dome(x + w / 2 - 12, 322, 10),
    rectangle(x - w / 2, 320, w, deck - 320, middle),
    rectangle(x - w / 4, 302, w / 2, 20, middle),
    rectangle(x - w / 2 - 5, 318, w + 10, 5, accent),
    repeat(arches, (index) =>
      rectangle(x - w / 2 + 5 + (index * (w - 6)) / arches, 332, 10, 26, light, 'rx="5" opacity="0.9"'),
    ),
    rectangle(x - w / 2, deck - 5, w, 5, near),
  ].join('');
}

/** The slide on the pier: a striped tower. */
function slide({ palette, repeat }: Brush, x: number): string {
  const { near, light, accent } = palette;
  return [
    shape(`M${x - 26} ${deck} L${x - 13} 232 H${x + 13} L${x + 26} ${deck} Z`, light),
    repeat(5, (index) => {
      // Half the stripe's width grows by 2.5 for 25 units of height, close to the slope of the
      // tower's sides: 15 at y = 250, 25 at y = 350.
      const [y, half] = [250 + index * 25, 15 + index * 2.5];
      return shape(`M${x - half} ${y} L${x + half + 1} ${y + 14} v8 L${x - half - 1} ${y + 9} Z`, accent);
    }),
    rectangle(x - 17, 226, 34, 8, near),
    shape(`M${x - 18} 226 Q${x - 4} 212 ${x} 194 Q${x + 4} 212 ${x + 18} 226 Z`, accent),
    line(`M${x} 196 v-10`, near, 2),
  ].join('');
}

function hut({ palette }: Brush, x: number): string {
  // The wall ends at 340 + 26 = 366, the value of `deck`, so the heights here must move along with
  // it.
  const { near, light, accent } = palette;
  return [
    rectangle(x - 18, 340, 36, 26, near),
    shape(`M${x - 24} 342 L${x} 322 L${x + 24} 342 Z`, accent),
    rectangle(x - 10, 346, 20, 12, light, 'rx="2"'),
    ellipse(x, 366, 24, 3, light, 0.4),
  ].join('');
}

function gull(x: number, y: number, scale: number): string {
  // The point (x, y) is where the wings meet. The stroke is scaled too, so distant birds get
  // thinner lines.
  return line(
    `M${x - 16 * scale} ${y - 6 * scale} q${8 * scale} ${-6 * scale} ${16 * scale} ${6 * scale} q${8 * scale} ${-12 * scale} ${16 * scale} ${-6 * scale}`,
    '#fff',
    2.6 * scale,
  );
}
