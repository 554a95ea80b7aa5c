/*
 * Builds a waterfront from three buildings, each with its own function, and a strip of quay that
 * covers their feet. That town is painted, passed to river and followed by the ferry, which
 * therefore lies over the water and is not part of what river receives. Walls, ledges and windows
 * use fixed coordinates, so moving a building means changing several numbers together.
 */
import type { Brush } from '../brush.ts';
import { place } from '../evenings/night.ts';
import { houses } from '../scenes/city.ts';
import { circle, ellipse, glow, line, rectangle, shape } from '../shapes.ts';
import { lowSun, river, windows } from './wide.ts';

/**
 * The main walls end here by their own numbers, such as 330 + 90 and 316 + 104, so a new value
 * needs new heights there too.
 */
const shore = 420;

/** Three large buildings on the quay, two of their towers topped by birds, and a ferry. */
export function liverpool(brush: Brush): string {
  const { far, near } = brush.palette;
  const town = [
    place(houses(brush, far, 400, 100, 0), [400, 400], [450, shore], 1.15),
    domed(brush),
    block(brush),
    twoTowers(brush),
    rectangle(0, shore - 8, 900, 10, near),
  ].join('');
  return [
    lowSun(brush, shore, 470, 300),
    town,
    river(brush, shore, town),
    place(ferry(brush), [0, 0], [-30, 32], 1),
  ].join('');
}

function domed(brush: Brush): string {
  const { middle, near } = brush.palette;
  // The dome is 1.35 r high and the spike starts slightly inside it, at 1.3 r, so no gap shows.
  // For y = 286 and r = 34 the spike runs from 241.8 up to 221.4.
  const cupola = (x: number, y: number, r: number) =>
    shape(
      `M${x - r} ${y} Q${x - r} ${y - r * 1.3} ${x} ${y - r * 1.35} Q${x + r} ${y - r * 1.3} ${x + r} ${y} Z`,
      near,
    ) + line(`M${x} ${y - r * 1.3} v${-r * 0.6}`, near, 3);
  // The large cupola is centred on the wall at x = 220, and the small ones stand 14 in from its
  // ends. Their bases overlap the roofs by 2.
  return [
    rectangle(120, 330, 200, 90, middle),
    rectangle(114, 326, 212, 7, near),
    rectangle(184, 284, 72, 46, middle),
    cupola(220, 286, 34),
    cupola(134, 328, 12),
    cupola(306, 328, 12),
    windows(brush, [190, 292, 250, 324], [5, 22], 0.7, 'rx="2.5"'),
    windows(brush, [126, 342, 314, 412], [7, 12]),
  ].join('');
}

function block(brush: Brush): string {
  const { middle, near } = brush.palette;
  // The ledge sticks out 6 units on both sides and overlaps the wall's top by 2.
  return [
    rectangle(356, 338, 142, 82, middle),
    rectangle(350, 332, 154, 8, near),
    windows(brush, [362, 348, 492, 412], [7, 11]),
  ].join('');
}

function twoTowers(brush: Brush): string {
  const { middle, near } = brush.palette;
  // Both towers stand 74 from the building's middle at 664. They are painted last because their
  // shafts reach down to 332, in front of the ledge and the wall.
  return [
    rectangle(548, 316, 232, 104, middle),
    rectangle(542, 310, 244, 8, near),
    windows(brush, [556, 326, 772, 412], [7, 12], 0.65),
    tower(brush, 590),
    tower(brush, 738),
  ].join('');
}

/** A clock tower with a dome and a bird on top. */
function tower(brush: Brush, x: number): string {
  const { middle, near, light } = brush.palette;
  // Stacked from the shaft up to the bird. The clock face covers the centre of its glow, and the
  // hands start at the face's centre, so the three share x and 296.
  return [
    rectangle(x - 24, 272, 48, 60, middle),
    rectangle(x - 28, 268, 56, 6, near),
    rectangle(x - 18, 244, 36, 24, middle),
    [-15, -5, 5].map((dx) => rectangle(x + dx, 248, 9, 20, light, 'rx="4" opacity="0.8"')).join(''),
    rectangle(x - 21, 240, 42, 5, near),
    shape(`M${x - 16} 240 Q${x - 16} 218 ${x} 216 Q${x + 16} 218 ${x + 16} 240 Z`, near),
    glow(x, 296, 44, 0.7),
    circle(x, 296, 17, light),
    line(`M${x} 296 V285 M${x} 296 l8 4`, near, 2.4),
    bird(x, 214, '#6fd0b0'),
  ].join('');
}

function bird(x: number, y: number, fill: string): string {
  // The legs start 3 below y. With y = 214 that is 217, just inside the dome's top at 216, so the
  // bird does not float.
  return shape(
    `M${x} ${y + 3} l-3 -10 Q${x - 13} ${y - 10} ${x - 15} ${y - 26} Q${x - 6} ${y - 16} ${x - 2} ${y - 15} Q${x - 1} ${y - 22} ${x + 5} ${y - 22} l4 3 l-4 1 Q${x + 8} ${y - 16} ${x + 15} ${y - 25} Q${x + 13} ${y - 9} ${x + 3} ${y - 7} Z`,
    fill,
  );
}

function ferry({ palette, repeat }: Brush): string {
  const { near, light, accent } = palette;
  // The hull comes after the cabins and closes their lower edge at 470. Both rows of windows end
  // before the cabin walls: the lower one at 290.2 of 296, the upper one at 263 of 270.
  return [
    ellipse(238, 492, 110, 5, near, 0.5),
    rectangle(176, 448, 120, 22, light, 'rx="3"'),
    rectangle(196, 432, 74, 17, light, 'rx="3"'),
    repeat(9, (index) => rectangle(183 + index * 12.4, 455, 8, 7, near, 'rx="1" opacity="0.75"')),
    repeat(5, (index) => rectangle(202 + index * 13, 437, 9, 6, near, 'rx="1" opacity="0.75"')),
    shape('M222 432 l3 -26 h17 l3 26 Z', accent),
    rectangle(224, 406, 19, 6, near),
    shape('M136 470 H334 Q326 490 312 492 H158 Q142 488 136 470 Z', near),
    line('M142 475 H329', accent, 3),
  ].join('');
}
