/*
 * Hangs three generated paintings on a lit wall and puts a visitor and a bench before them. A
 * small table of frames drives both the spotlights and the pictures, so each light follows its
 * frame. The floor is painted after the wall, and the figures after the floor.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, glow, line, rectangle, shape, width } from '../shapes.ts';

/** A visitor in front of three paintings. */
export function gallery(brush: Brush): string {
  const { sky, far, near } = brush.palette;
  // Rows hold x, y, width and height. The middle frame centres on 312 + 224 / 2 = 424, which the
  // light on the floor repeats as a literal, and the visitor's two positions fall in the gaps
  // between frames.
  const frames = [
    [96, 170, 160, 200],
    [312, 130, 224, 240],
    [592, 170, 130, 200],
  ];
  return [
    background(sky[2]),
    rectangle(0, 0, width, 470, 'url(#fall)', 'opacity="0.5"'),
    frames.map(([x, y, w, h]) => spot(x + w / 2, y) + painting(brush, x, y, w, h)).join(''),
    rectangle(0, 462, width, 140, far),
    rectangle(0, 456, width, 8, '#fff', 'opacity="0.6"'),
    ellipse(424, 500, 320, 22, '#fff', 0.18),
    visitor(brush, brush.pick([268, 566])),
    rectangle(348, 520, 150, 13, near, 'rx="6"'),
    line('M368 534 V568 M478 534 V568', near, 7),
  ].join('');
}

function spot(x: number, y: number): string {
  return glow(x, y + 90, 210, 0.75) + shape(`M${x} 0 L${x - 110} 400 H${x + 110} Z`, 'url(#beam)', 'opacity="0.35"');
}

/**
 * Nothing clips the picture, so the ranges must fit the smallest frame: the disc reaches at most
 * 30 + 34 = 64 sideways, against a half-width of 65, and the front hill's control point at most 96
 * down, against 100.
 */
function painting(brush: Brush, x: number, y: number, w: number, h: number): string {
  const { far, middle, near, light, accent, sky } = brush.palette;
  // Leaves out light, the canvas colour, and near, the frame colour. Each shape picks separately,
  // so two may match.
  const inks = [far, middle, accent, sky[0], sky[1]];
  const [cx, cy] = [x + w / 2, y + h / 2];
  const land = shape(
    `M${x} ${cy + 20} Q${cx} ${cy - brush.between(10, 60)} ${x + w} ${cy + 30} V${y + h} H${x} Z`,
    brush.pick(inks),
  );
  const front = shape(
    `M${x} ${cy + 66} Q${cx} ${cy + brush.between(20, 96)} ${x + w} ${cy + 50} V${y + h} H${x} Z`,
    brush.pick(inks),
  );
  return [
    rectangle(x - 7, y - 3, w + 20, h + 20, '#000', 'opacity="0.12"'),
    rectangle(x - 9, y - 9, w + 18, h + 18, near),
    rectangle(x, y, w, h, light),
    circle(cx + brush.between(-30, 30), cy - h / 5, brush.between(18, 34), brush.pick(inks)),
    land,
    front,
  ].join('');
}

function visitor({ palette }: Brush, x: number): string {
  const { near, accent } = palette;
  return [
    ellipse(x, 548, 44, 7, '#000', 0.18),
    line(`M${x - 10} 470 V544 M${x + 10} 470 V544`, near, 15),
    shape(`M${x - 30} 378 Q${x} 356 ${x + 30} 378 L${x + 34} 484 H${x - 34} Z`, accent),
    circle(x, 347, 23, near),
  ].join('');
}
