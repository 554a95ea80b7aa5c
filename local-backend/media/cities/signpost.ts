/*
 * Builds a wide landscape as one string of SVG elements. The main function joins layers from back
 * to front, because later elements cover earlier ones, and the private helpers return the markup
 * for single objects. Positions and sizes that vary come from the brush.
 */
import type { Brush } from '../brush.ts';
import { place } from '../evenings/night.ts';
import { houses } from '../scenes/city.ts';
import { circle, ellipse, hills, line, rectangle, shape } from '../shapes.ts';
import { height, lowSun, width } from './wide.ts';

/** The picture for users who haven't chosen a city: a road to a town, and a signpost. */
export function signpost(brush: Brush): string {
  const { far, middle, near, light } = brush.palette;
  // `place` moves the middle of a scene, x = 400, to the middle of this picture, x = 450. For the
  // houses, 450 - 400 * 1.15 gives a shift of -10.
  return [
    lowSun(brush, 440, 560, 316),
    brush.repeat(4, (index) => cloud(brush, 120 + index * 215, brush.between(70, 190))),
    place(houses(brush, far, 400, 84, 0.3), [400, 400], [450, 396], 1.15),
    place(hills(brush, 400, 40, far), [400, 400], [450, 424], 1.2),
    place(hills(brush, 400, 34, middle), [400, 400], [450, 462], 1.2),
    shape(`M0 506 Q230 452 470 484 T${width} 478 V${height} H0 Z`, near),
    shape(
      'M150 640 C330 560 640 560 590 520 C556 496 470 500 500 474 L512 474 C500 496 600 492 660 520 C720 556 560 580 470 640 Z',
      light,
      'opacity="0.28"',
    ),
    brush.repeat(7, (index) => tree(brush, 640 + index * 42, 484 + brush.between(0, 12), brush.between(8, 13) / 10)),
    post(brush, 226),
    rectangle(0, 470, width, height - 470, 'url(#fall)'),
  ].join('');
}

function cloud({ palette }: Brush, x: number, y: number): string {
  const puffs = [
    [-46, 6, 40, 9],
    [0, 0, 52, 15],
    [44, 7, 42, 8],
  ];
  return puffs.map(([dx, dy, rx, ry]) => ellipse(x + dx, y + dy, rx, ry, palette.light, 0.22)).join('');
}

/**
 * Drawn around the foot of the trunk, so scaling keeps the tree on its spot. The crown ends at y =
 * -24 and hides the top of the trunk, which reaches -40.
 */
function tree({ palette }: Brush, x: number, y: number, scale: number): string {
  const { middle, near } = palette;
  return `<g transform="translate(${x} ${y}) scale(${scale})">${[
    line('M0 6 V-40', near, 5),
    ellipse(0, -58, 19, 34, near),
    ellipse(-5, -62, 10, 24, middle, 0.6),
  ].join('')}</g>`;
}

function post({ palette }: Brush, x: number): string {
  const { middle, near, light, accent } = palette;
  // `side` is 1 or -1 and mirrors the horizontal steps, so the board points right or left. With x
  // = 226, side 1 and w 104, it runs from 204 to 308 and its tip is at 328.
  const board = (y: number, side: number, w: number, fill: string) =>
    shape(`M${x - side * 22} ${y} h${side * w} l${side * 20} 17 l${side * -20} 17 h${side * -w} Z`, fill) +
    line(`M${x + side * 4} ${y + 17} h${side * (w - 40)}`, near, 4, 'opacity="0.35"');
  return [
    ellipse(x, 534, 40, 6, '#000', 0.25),
    rectangle(x - 6, 216, 12, 318, middle, 'rx="3"'),
    rectangle(x - 6, 216, 5, 318, light, 'rx="2" opacity="0.25"'),
    circle(x, 214, 9, accent),
    board(236, 1, 104, accent),
    board(284, -1, 92, light),
    board(332, 1, 82, '#5fb0a5'),
  ].join('');
}
