/*
 * Draws a table from above as one string of SVG markup. The scene function lays down the planks,
 * the cloth and the plates, and the local helpers add the smaller objects around the coordinates
 * they are given. The helpers keep no state, so the order of the final list alone decides what
 * covers what.
 */
import type { Brush } from '../brush.ts';
import { pasta, plate, salad } from '../scenes/table.ts';
import { circle, ellipse, glow, line, rectangle, shape } from '../shapes.ts';
import { height, width } from './night.ts';

/** A set table, with a small bill and a few coins. */
export function supper(brush: Brush): string {
  const { middle, near, light, accent } = brush.palette;
  const planks = brush.repeat(7, (index) => {
    // The planks start at -60, 90 and so on to 840. They are 146 wide in steps of 150, so 4 units
    // of the dark background show between them as gaps.
    const x = index * 150 - 60;
    const grain = brush.repeat(4, () => {
      // With `dx` between 20 and 130, the ends of a grain line stay inside a plank of 146 units.
      const [dx, y] = [brush.between(20, 130), brush.between(0, 1200)];
      return line(
        `M${x + dx} ${y} q8 ${brush.between(80, 160)} 0 ${brush.between(200, 420)}`,
        near,
        3,
        'opacity="0.25"',
      );
    });
    return rectangle(x, 0, 146, height, middle) + grain;
  });
  // The cloth comes after its shifted shadow, and the dashed seam lies 18 units inside the cloth
  // on each side: 120 + 18 = 138 and 660 - 36 = 624. The `fall` gradient must stay last, because
  // it darkens the lower part of the picture, the bill included.
  return [
    rectangle(0, 0, width, height, near),
    planks,
    glow(450, 700, 760, 0.45),
    rectangle(120, 430, 660, 560, '#000', 'rx="14" opacity="0.2" transform="translate(8 14)"'),
    rectangle(120, 430, 660, 560, accent, 'rx="14"'),
    rectangle(
      138,
      448,
      624,
      524,
      'none',
      `rx="8" stroke="${light}" stroke-width="3" stroke-dasharray="14 10" opacity="0.6"`,
    ),
    plate(brush, 450, 710, 226, '#fffaf0', pasta),
    plate(brush, 262, 336, 118, '#fffaf0', salad),
    fork(176, 700, light),
    knife(728, 700, light),
    glassOfWine(690, 330),
    candle(480, 300, light, accent),
    bill(brush, 450, 1180),
    rectangle(0, 900, width, 700, 'url(#fall)'),
  ].join('');
}

function fork(x: number, y: number, metal: string): string {
  // The handle ends at `y - 40`, a little above the point where the tines join at `y - 46`, so the
  // thick and thin strokes meet without a gap.
  return (
    line(`M${x} ${y - 40} V${y + 150}`, metal, 11) +
    line(
      `M${x - 18} ${y - 140} V${y - 80} Q${x - 18} ${y - 48} ${x} ${y - 46} Q${x + 18} ${y - 48} ${x + 18} ${y - 80} V${y - 140} M${x} ${y - 140} V${y - 46}`,
      metal,
      6,
    )
  );
}

function knife(x: number, y: number, metal: string): string {
  // Handle and blade overlap by 4 units, from `y + 20` to `y + 24`, which hides the seam.
  return (
    line(`M${x} ${y + 20} V${y + 150}`, metal, 12) +
    shape(`M${x - 7} ${y + 24} V${y - 146} Q${x + 20} ${y - 120} ${x + 12} ${y + 24} Z`, metal)
  );
}

function glassOfWine(x: number, y: number): string {
  return [
    circle(x + 8, y + 14, 84, '#000', 0.2),
    circle(x, y, 82, '#fff', 0.4),
    circle(x, y, 66, '#8c2f45'),
    circle(x, y, 52, '#a63c52', 0.7),
    ellipse(x - 24, y - 28, 20, 11, '#fff', 0.45),
  ].join('');
}

function candle(x: number, y: number, light: string, accent: string): string {
  return [
    glow(x, y, 210, 0.9),
    circle(x, y, 42, '#fff', 0.5),
    circle(x, y, 33, light),
    circle(x, y, 12, accent),
    circle(x, y, 6, '#fff'),
  ].join('');
}

function bill({ palette }: Brush, x: number, y: number): string {
  const { near } = palette;
  // A coin is a shadow, a full disc in the edge colour and a face at 80% of the radius. For a
  // radius of 33 the face is 26.4, which leaves a rim of 6.6.
  const coin = (dx: number, dy: number, r: number, fill: string, edge: string) =>
    circle(x + dx + 3, y + dy + 6, r, '#000', 0.3) +
    circle(x + dx, y + dy, r, edge) +
    circle(x + dx, y + dy, r * 0.8, fill);
  return [
    rectangle(x - 192, y - 106, 400, 232, '#000', 'rx="40" opacity="0.25"'),
    rectangle(x - 200, y - 116, 400, 232, '#d5dae1', 'rx="40"'),
    rectangle(x - 184, y - 100, 368, 200, '#f1f3f5', 'rx="28"'),
    `<g transform="rotate(-8 ${x} ${y})">${rectangle(x - 130, y - 84, 120, 166, '#000', 'opacity="0.12" transform="translate(4 6)"')}${rectangle(x - 130, y - 84, 120, 166, '#fffdf6')}${line(`M${x - 112} ${y - 58} h84 M${x - 112} ${y - 34} h60 M${x - 112} ${y - 10} h72 M${x - 112} ${y + 14} h52`, near, 5, 'opacity="0.35"')}${line(`M${x - 66} ${y + 50} h38`, near, 9, 'opacity="0.7"')}</g>`,
    coin(48, -30, 33, '#e9bf57', '#c9962f'),
    coin(112, 6, 29, '#d5dae1', '#9aa3ae'),
    coin(52, 40, 25, '#dc8f5c', '#b0653a'),
  ].join('');
}
