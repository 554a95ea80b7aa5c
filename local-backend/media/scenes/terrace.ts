/*
 * Paints an evening terrace from the sky down to the tables, with two strings of lights hung
 * across it. Trees and tables are placed by the point where they meet the ground, and the nearer
 * table is lower and larger to give depth. The tree and table helpers are exported and depend only
 * on the brush and their arguments.
 */
import type { Brush } from '../brush.ts';
import { circle, ellipse, glow, hills, line, rectangle, shape, sky, width } from '../shapes.ts';

/** An evening outside, under a string of lights. */
export function terrace(brush: Brush): string {
  const { far, middle, near, light } = brush.palette;
  return [
    sky(brush, 380),
    hills(brush, 400, 90, far),
    hills(brush, 440, 60, middle),
    rectangle(0, 476, width, 124, near),
    rectangle(0, 476, width, 4, light, 'opacity="0.25"'),
    olive(brush, 92, 492),
    olive(brush, 716, 492),
    lights(brush, 60, 90),
    lights(brush, 150, 70),
    parasolTable(brush, brush.between(250, 300), 528, 1),
    parasolTable(brush, brush.between(500, 560), 552, 1.2),
  ].join('');
}

function lights(brush: Brush, y: number, sag: number): string {
  const { near, light } = brush.palette;
  const from = y + brush.between(-30, 30);
  const to = y + brush.between(-30, 30);
  const bulbs = brush.repeat(11, (index) => {
    const t = (index + 0.5) / 11;
    const x = Math.round(width * t);
    // This is the height at t of the quadratic curve drawn below, so the bulbs hang on the cable;
    // change both together. With both ends at 60 and a sag of 90, the middle gives 150. The x can
    // be linear because the control point lies halfway across.
    const hang = Math.round(from * (1 - t) ** 2 + (from + to + 4 * sag) * t * (1 - t) + to * t ** 2);
    return glow(x, hang + 14, 40, 0.75) + circle(x, hang + 13, 7, light);
  });
  return line(`M0 ${from} Q400 ${(from + to) / 2 + 2 * sag} 800 ${to}`, near, 2.5) + bulbs;
}

export function parasolTable(brush: Brush, x: number, floor: number, scale: number): string {
  const { light, accent, far } = brush.palette;
  // The side is -1 or 1, and multiplying each x by it mirrors the chair so that both face the
  // table.
  const seat = (side: number) =>
    line(`M${side * 62} 0 V-44 H${side * 90} M${side * 90} 0 V-88`, light, 5, 'opacity="0.8" stroke-linejoin="round"');
  // The group's origin is on the floor, so scaling enlarges the table upwards and outwards while
  // its foot stays put.
  return `<g transform="translate(${x} ${floor}) scale(${scale})">${[
    glow(0, -74, 110, 0.5),
    ellipse(0, 2, 108, 8, '#000', 0.18),
    line('M0 0 V-70', light, 6, 'opacity="0.85"'),
    seat(-1),
    seat(1),
    rectangle(-48, -76, 96, 8, light, 'rx="4"'),
    shape('M-16 -78 l-5 -20 h16 l-5 20 Z', accent),
    shape('M14 -78 l-5 -20 h16 l-5 20 Z', far),
  ].join('')}</g>`;
}

export function olive(brush: Brush, x: number, y: number): string {
  const { far, middle, near, accent } = brush.palette;
  const crown = brush.repeat(9, () =>
    circle(x + brush.between(-50, 50), y - brush.between(118, 200), brush.between(20, 36), middle),
  );
  const leaves = brush.repeat(9, () =>
    circle(x + brush.between(-46, 40), y - brush.between(130, 210), brush.between(8, 18), far, 0.6),
  );
  // The trunk rises to y - 130, inside the crown, which hides its top; the pot, added last, hides
  // its base.
  return (
    line(`M${x} ${y} V${y - 130}`, near, 8) + crown + leaves + shape(`M${x - 32} ${y - 30} h64 l-9 66 h-46 Z`, accent)
  );
}
