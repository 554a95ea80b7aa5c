/*
 * Draws brick mills, chimneys and distant blocks along a quay as one string, which is painted and
 * also passed to river. The bridge and then the boat are painted over the water. Brick, chimney
 * and cabin colours are fixed, while the rest of the shapes here take theirs from the palette.
 */
import type { Brush } from '../brush.ts';
import { place } from '../evenings/night.ts';
import { houses } from '../scenes/city.ts';
import { circle, ellipse, glow, line, rectangle, shape } from '../shapes.ts';
import { lowSun, river, windows } from './wide.ts';

const quay = 424;

/** Lights in the old mills, their chimneys, and a narrow boat on the canal. */
export function manchester(brush: Brush): string {
  const { far, near } = brush.palette;
  // Chimneys come before the mills, so their lower parts are hidden and they rise from behind the
  // roofs.
  const town = [
    place(houses(brush, far, 400, 110, 0), [400, 400], [450, quay], 1.15),
    rectangle(470, 226, 34, 200, far),
    rectangle(466, 206, 38, 70, far),
    chimney(brush, 306, 168),
    chimney(brush, 618, 150),
    mill(brush, [70, 268, 336], '#a84a3a'),
    mill(brush, [560, 246, 856], '#b4553f'),
    rectangle(0, quay - 8, 900, 10, near),
  ].join('');
  return [lowSun(brush, quay, 420, 330), town, river(brush, quay, town), bridge(brush), boat(brush)].join('');
}

function mill(brush: Brush, [left, top, right]: [number, number, number], brick: string): string {
  const { near, light } = brush.palette;
  // Only whole gables of 66 units fit: both mills, 266 and 296 wide, get 4, and the rest of the
  // roof at the right stays flat.
  const gables = brush.repeat(Math.floor((right - left) / 66), (index) =>
    shape(`M${left + index * 66} ${top + 2} l33 -20 l33 20 Z`, near),
  );
  // The wall is painted twice: first in brick, then with the fill `fall`, which the enclosing SVG
  // must define. The ledge follows to cover the feet of the gables.
  return [
    gables,
    rectangle(left, top, right - left, quay - top, brick),
    rectangle(left, top, right - left, quay - top, 'url(#fall)'),
    rectangle(left - 4, top - 2, right - left + 8, 6, near),
    windows(brush, [left + 8, top + 16, right - 8, quay - 14], [12, 18], 0.72, 'rx="6"'),
    line(`M${left} ${top + 1} H${right}`, light, 1, 'opacity="0.4"'),
  ].join('');
}

function chimney({ palette }: Brush, x: number, top: number): string {
  const { near } = palette;
  // The second shape covers the right half, from the axis to the sloping side, and shades it.
  return [
    shape(`M${x - 17} ${quay} L${x - 10} ${top} H${x + 10} L${x + 17} ${quay} Z`, '#8e4038'),
    shape(`M${x} ${quay} V${top} H${x + 10} L${x + 17} ${quay} Z`, near, 'opacity="0.35"'),
    rectangle(x - 13, top - 4, 26, 8, near),
    rectangle(x - 11, top + 12, 22, 3, near),
  ].join('');
}

/** The hump of an iron bridge, with its lamps. */
function bridge({ palette, repeat }: Brush): string {
  const { near, light } = palette;
  const rails = repeat(15, (index) => {
    const x = 352 + index * 14;
    // The posts' feet follow the hump as a parabola: 416 at x = 352 and 398 in the middle. There
    // the post's top is 380, where the handrail's curve also peaks, so changing one curve means
    // changing the other.
    const y = 398 + ((x - 450) / 98) ** 2 * 18;
    return `M${x} ${y} v-18`;
  });
  return [
    shape('M330 430 Q450 368 570 430 H544 Q450 394 356 430 Z', near),
    line(`M340 406 Q450 354 560 406 ${rails}`, near, 2.6),
    [346, 554].map((x) => line(`M${x} 420 V372`, near, 3) + glow(x, 368, 34) + circle(x, 368, 5, light)).join(''),
  ].join('');
}

function boat({ palette, repeat }: Brush): string {
  const { near, light, accent } = palette;
  // The hull is painted over the cabin, whose lower edge at 480 lies below the hull's top at 474,
  // so no gap appears. The round windows run from x = 614 to 759, inside the cabin's 592 to 782.
  return [
    ellipse(700, 498, 150, 5, near, 0.6),
    rectangle(592, 456, 190, 24, '#2f6b5a', 'rx="3"'),
    rectangle(586, 452, 202, 6, accent, 'rx="3"'),
    repeat(6, (index) => circle(614 + index * 29, 468, 7, light)),
    shape('M548 474 H836 Q832 496 812 498 H580 Q556 492 548 474 Z', near),
    line('M556 479 H830', accent, 2.6),
    line('M754 452 v-18', near, 5),
  ].join('');
}
