/*
 * Draws a gorge with a suspension bridge and six balloons as layered SVG markup. The left cliff
 * and bank are drawn at their real position, and the right ones are flipped by a transform that
 * turns x into 900 - x. The gorge is kept as a string because it is painted and also passed to
 * river. Banks, bridge and balloons follow the water, so they lie in front of it.
 */
import type { Brush } from '../brush.ts';
import { circle, glow, line, rectangle, shape } from '../shapes.ts';
import { lowSun, river } from './wide.ts';

const deck = 338;
const water = 470;

/** Balloons over the gorge, and the bridge that hangs across it. */
export function bristol(brush: Brush): string {
  const { far, near, accent } = brush.palette;
  // cliff runs twice and makes new random draws the second time, so the outlines match but the
  // cracks and trees differ.
  const gorge = [
    shape(`M0 ${water} V300 Q90 318 200 352 Q300 380 330 ${water} Z`, far),
    shape(`M900 ${water} V296 Q800 316 700 350 Q606 384 584 ${water} Z`, far),
    cliff(brush),
    `<g transform="translate(900 0) scale(-1 1)">${cliff(brush)}</g>`,
  ].join('');
  return [
    lowSun(brush, water, 450, 372),
    shape(`M250 ${water} Q360 392 450 404 Q560 388 660 ${water} Z`, far, 'opacity="0.6"'),
    gorge,
    river(brush, water, gorge),
    bank(near),
    `<g transform="translate(900 0) scale(-1 1)">${bank(near)}</g>`,
    bridge(brush),
    balloon(322, 186, 1, '#e4572e', '#ffd9a0'),
    balloon(586, 214, 0.8, '#f2b13c', '#fff3d6'),
    balloon(452, 116, 0.7, '#3f7f8f', '#d8efe6'),
    balloon(712, 118, 0.9, '#c9485b', '#ffe3c4'),
    balloon(204, 132, 0.56, '#7a5ba6', '#f1dcf5'),
    balloon(512, 248, 0.34, accent, '#fff3d6'),
  ].join('');
}

/** The left side of the gorge; the right one is its mirror image. */
function cliff(brush: Brush): string {
  const { middle, near, light } = brush.palette;
  const cracks = brush.repeat(9, () => {
    const [x, y] = [brush.between(40, 210), brush.between(362, 430)];
    return line(`M${x} ${y} l${brush.between(6, 18)} ${brush.between(18, 40)}`, light, 2, 'opacity="0.16"');
  });
  // Trees stand 8.4 apart, up to x = 210, just short of the cliff's edge at 214. Listing `near`
  // twice makes it twice as likely as `middle`.
  const trees = brush.repeat(26, (index) =>
    circle(index * 8.4, 350 + brush.between(-8, 6), brush.between(11, 19), brush.pick([near, near, middle])),
  );
  return [shape(`M0 ${water} V344 H214 L226 372 L218 396 L238 430 L234 ${water} Z`, middle), cracks, trees].join('');
}

/** Bushes on the left bank, in the foreground. */
function bank(fill: string): string {
  // Centre and radius of the bushes. They go down and get smaller towards the right, and the
  // triangle fills the space below them.
  const bushes = [
    [0, 500, 84],
    [70, 540, 66],
    [130, 574, 58],
    [186, 606, 50],
    [240, 634, 40],
  ];
  return bushes.map(([x, y, r]) => circle(x, y, r, fill)).join('') + shape('M0 500 L250 640 H0 Z', fill);
}

function bridge({ palette, repeat }: Brush): string {
  const { near, light } = palette;
  // The towers are symmetric about x = 450, which the formulas below use as the middle.
  const [left, right, top] = [196, 704, 232];
  // Height of the main cable at x, as a parabola: 236 at the towers and 328 in the middle, 10
  // above the deck. It matches the curve painted below, whose control point must lie twice the sag
  // under the ends: 2 × 92 + 4 = 188 below `top`. Change both together, or hangers and bulbs leave
  // the cable.
  const sag = (x: number) => top + 4 + 92 * (1 - ((x - 450) / (right - 450)) ** 2);
  const hangers = repeat(49, (index) => {
    const x = left + 10 + index * 10.2;
    return `M${x.toFixed(1)} ${sag(x).toFixed(1)} V${deck}`;
  });
  // 26 steps of 19.54 cover the 508 units from tower to tower.
  const bulbs = repeat(27, (index) => {
    const x = left + index * 19.54;
    return circle(x, sag(x), 2.4, light);
  });
  const tower = (x: number) =>
    [
      shape(
        `M${x - 24} 372 L${x - 17} ${top} H${x + 17} L${x + 24} 372 H${x + 11} V276 Q${x} 256 ${x - 11} 276 V372 Z`,
        near,
      ),
      rectangle(x - 21, top - 7, 42, 9, near),
      glow(x, 300, 44, 0.5),
    ].join('');
  // The outer cables run to -10 and 910, so their ends stay outside the picture. The towers come
  // last and cover the joints.
  return [
    line(hangers, near, 1.2),
    line(
      `M${left} ${top + 4} Q450 ${top + 188} ${right} ${top + 4} M${left} ${top + 4} L-10 ${deck} M${right} ${top + 4} L910 ${deck}`,
      near,
      4,
    ),
    rectangle(0, deck, 900, 9, near),
    rectangle(0, deck - 2, 900, 2.5, light, 'opacity="0.8"'),
    bulbs,
    tower(left),
    tower(right),
  ].join('');
}

function balloon(x: number, y: number, scale: number, fill: string, stripe: string): string {
  // The balloon is drawn around the origin, then scaled and moved, so (x, y) is a point inside the
  // envelope and not the basket. Its right side is darkened by a translucent black shape.
  return `<g transform="translate(${x} ${y}) scale(${scale})">${[
    shape('M0 -52 C34 -52 50 -26 46 0 C42 24 18 40 10 54 H-10 C-18 40 -42 24 -46 0 C-50 -26 -34 -52 0 -52 Z', fill),
    shape('M-14 -50 C-34 -26 -30 22 -7 54 H-3 C-14 16 -14 -26 0 -52 Z', stripe),
    shape('M14 -50 C34 -26 30 22 7 54 H3 C14 16 14 -26 0 -52 Z', stripe),
    shape('M0 -52 C34 -52 50 -26 46 0 C42 24 18 40 10 54 H4 C30 20 34 -30 0 -52 Z', '#000', 'opacity="0.12"'),
    line('M-8 55 L-6 68 M8 55 L6 68', '#4a2d28', 1.6),
    rectangle(-8, 67, 16, 12, '#6b4632', 'rx="2"'),
  ].join('')}</g>`;
}
