/*
 * Lays a wooden board of rolls and nigiri on a table, with a dish and chopsticks beside it.
 * Everything on the board sits in one group that is enlarged and slightly turned, so its pieces
 * use the board's own coordinates, while the dish and chopsticks are placed directly in the
 * picture. Each piece paints its shadow first and its details last.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, line, rectangle, shape } from '../shapes.ts';

const fillings = ['#f0805a', '#f3b64c', '#7fa85a', '#d9534f'];

/** A board of sushi, seen from above. */
export function sushi(brush: Brush): string {
  const { middle, near, light } = brush.palette;
  const board = brush.pick(['#c79a6b', '#3a3f47', '#d8b48a']);
  // Index 0 to 2 fills the upper row at x 250, 334 and 418, and index 3 to 5 the row 88 below.
  const rolls = brush.repeat(6, (index) => roll(brush, 250 + (index % 3) * 84, 212 + Math.floor(index / 3) * 88));
  const slices = brush.repeat(3, (index) => nigiri(brush, 540, 196 + index * 72));
  // SVG applies the transforms from right to left: turn about (400, 300), enlarge, then shift. The
  // shift makes up for the enlargement: 400 × 1.22 - 92 = 396 and 300 × 1.22 - 66 = 300, so the
  // board stays centred.
  return [
    background(brush.pick([near, middle])),
    background('url(#fall)'),
    `<g transform="translate(-92 -66) scale(1.22) rotate(${brush.between(-9, 9)} 400 300)">${[
      rectangle(176, 150, 470, 300, '#000', 'rx="16" opacity="0.25" transform="translate(7 12)"'),
      rectangle(176, 150, 470, 300, board, 'rx="16"'),
      brush.repeat(5, (index) => line(`M196 ${190 + index * 55} H626`, '#000', 2, 'opacity="0.07"')),
      rolls,
      slices,
      leaf(250, 400),
      ginger(brush, 350, 398),
    ].join('')}</g>`,
    dish(brush, 44, brush.between(130, 460), light),
    chopsticks(brush),
  ].join('');
}

function roll(brush: Brush, x: number, y: number): string {
  // Stacked discs make the rings: radius 31 over 36 leaves a dark rim of 5. The two fillings are
  // picked separately and may be the same.
  return [
    circle(x + 3, y + 6, 37, '#000', 0.2),
    circle(x, y, 36, '#20302b'),
    circle(x, y, 31, '#fffdf6'),
    circle(x - 5, y - 3, 11, brush.pick(fillings)),
    circle(x + 8, y - 4, 8, brush.pick(fillings)),
    circle(x + 1, y + 10, 8, '#8fb35c'),
  ].join('');
}

function nigiri(brush: Brush, x: number, y: number): string {
  const fish = brush.pick(['#f58b63', '#f9c9b6', '#e0605a']);
  return [
    rectangle(x - 49, y - 17, 104, 46, '#000', 'rx="22" opacity="0.2"'),
    rectangle(x - 50, y - 22, 100, 44, '#fffdf6', 'rx="21"'),
    shape(`M${x - 58} ${y - 6} q4 -26 58 -24 q54 -2 60 22 q2 22 -16 24 h-86 q-18 -4 -16 -22`, fish),
    line(
      `M${x - 30} ${y - 24} l-10 36 M${x - 4} ${y - 28} l-10 42 M${x + 22} ${y - 26} l-10 40`,
      '#fff',
      4,
      'opacity="0.5"',
    ),
  ].join('');
}

function leaf(x: number, y: number): string {
  return (
    shape(`M${x - 40} ${y} q40 -44 84 -4 q-44 40 -84 4`, '#5f8a52') +
    line(`M${x - 36} ${y} H${x + 38}`, '#fff', 2, 'opacity="0.4"')
  );
}

function ginger(brush: Brush, x: number, y: number): string {
  // Slices are 34 wide but only 11 apart, so they overlap like a small fan.
  return brush.repeat(5, (index) => ellipse(x + index * 11, y + brush.between(-6, 6), 17, 11, '#f7b7a3', 0.9));
}

function dish(brush: Brush, x: number, y: number, light: string): string {
  // With x at 44 and a radius of 62, the dish is cut off by the picture's left edge.
  return [
    circle(x + 5, y + 9, 62, '#000', 0.2),
    circle(x, y, 62, light),
    circle(x, y, 47, '#4a2a1c'),
    ellipse(x - 14, y - 18, 16, 7, '#fff', 0.3),
    circle(x + brush.between(4, 14), y + 8, 9, '#8fb35c'),
  ].join('');
}

function chopsticks({ palette }: Brush): string {
  // The second stick is the first moved by 26. The shadow below spells out both lines by hand, so
  // a change to these coordinates must be repeated there.
  const stick = (dx: number) => line(`M${700 + dx} 96 L${676 + dx} 512`, palette.accent, 9);
  return `<g transform="translate(34 0)"><g transform="translate(5 8)" opacity="0.2">${line('M700 96 L676 512 M726 96 L702 512', '#000', 9)}</g>${stick(0)}${stick(26)}${rectangle(658, 408, 76, 20, palette.light, 'rx="9"')}</g>`;
}
