/*
 * Draws a bakery wall with a counter and a basket. Loaves and buns take the height of the surface
 * they stand on as `floor` and are drawn upwards from it. The same number goes to `shelf`, or to
 * the counter for the lowest row, so bread and surface always meet. Crust colours come from one
 * shared list.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, glow, line, rectangle, shape, steam, width } from '../shapes.ts';

const crusts = ['#c98245', '#d99a52', '#b46a34', '#e3b06a'];

/** Shelves of bread in the morning light. */
export function bakery(brush: Brush): string {
  const { far, middle, near, light, accent } = brush.palette;
  // `y` is the top of the board. The darker strip below it is the board's shadow on the wall.
  const shelf = (y: number) =>
    rectangle(70, y, 660, 13, near, 'rx="4"') + rectangle(70, y + 13, 660, 8, '#000', 'opacity="0.12"');
  return [
    background('url(#sky)'),
    rectangle(0, 0, width, 600, light, 'opacity="0.35"'),
    glow(630, 120, 330, 0.9),
    rectangle(50, 30, 700, 400, far, 'rx="10" opacity="0.55"'),
    loaves(brush, 174),
    shelf(174),
    buns(brush, 306),
    shelf(306),
    loaves(brush, 424),
    rectangle(0, 424, width, 176, middle),
    rectangle(0, 424, width, 14, near),
    brush.repeat(16, (index) => line(`M${index * 52} 446 V600`, near, 3, 'opacity="0.25"')),
    basket(brush, 400, 492, accent),
    steam(400, 392, 130),
  ].join('');
}

function loaves(brush: Brush, floor: number): string {
  return brush.repeat(5, (index) => {
    // `w` is half the width of a loaf. The centres are 132 apart and `w` is about 60 at most, so
    // neighbours don't touch.
    const [x, w] = [136 + index * 132, brush.between(48, 60)];
    const crust = brush.pick(crusts);
    // The cuts are spread over the loaf by its half width. For `w` = 50 they start at -30.5, -8
    // and 14.5 from the centre, as each is moved left by 8 to balance its slant.
    const cuts = [-0.45, 0, 0.45].map((part) => `M${x + w * part - 8} ${floor - 58} l18 26`).join(' ');
    return (
      shape(`M${x - w} ${floor} q-8 -72 ${w} -72 q${w + 8} 0 ${w} 72 Z`, crust) +
      line(cuts, '#fff1d6', 6, 'opacity="0.75"')
    );
  });
}

function buns(brush: Brush, floor: number): string {
  return brush.repeat(8, (index) => {
    const x = 112 + index * 83;
    const crust = brush.pick(crusts);
    // Either shape stands on `floor`. The round bun has its centre 27 above it with a radius of
    // 30, so its lowest 3 units disappear behind the shelf drawn afterwards.
    return brush.chance(0.5)
      ? croissant(x, floor, crust)
      : circle(x, floor - 27, 30, crust) +
          line(`M${x - 14} ${floor - 30} q14 -22 28 0 q-14 14 -18 2`, '#fff1d6', 5, 'opacity="0.8"');
  });
}

function croissant(x: number, floor: number, crust: string): string {
  return (
    shape(`M${x - 40} ${floor} q-6 -30 22 -44 q18 -12 36 0 q28 14 22 44 q-10 -18 -24 -18 h-32 q-14 0 -24 18`, crust) +
    line(`M${x - 14} ${floor - 46} l-6 28 M${x + 14} ${floor - 46} l6 28`, '#7a4524', 4, 'opacity="0.4"')
  );
}

function basket(brush: Brush, x: number, y: number, accent: string): string {
  // The baguettes fan out from -34 to 34 degrees in steps of 17. They turn around a point 60 below
  // `y`, inside the basket.
  const baguettes = brush.repeat(
    5,
    (index) =>
      `<g transform="rotate(${-34 + index * 17} ${x} ${y + 60})">${rectangle(x - 17, y - 150, 34, 190, brush.pick(crusts), 'rx="17"')}${line(`M${x - 8} ${y - 120} l16 14 M${x - 8} ${y - 84} l16 14 M${x - 8} ${y - 48} l16 14`, '#fff1d6', 5, 'opacity="0.7"')}</g>`,
  );
  // The front of the basket must follow the baguettes to hide their lower ends. Its stripes get 5
  // units shorter on both sides per row, to follow the slanting walls.
  return [
    ellipse(x, y + 84, 150, 12, '#000', 0.2),
    baguettes,
    shape(`M${x - 118} ${y - 8} H${x + 118} L${x + 92} ${y + 84} H${x - 92} Z`, '#a86f3d'),
    brush.repeat(4, (index) =>
      line(`M${x - 112 + index * 5} ${y + 10 + index * 20} H${x + 112 - index * 5}`, '#7d4c26', 4, 'opacity="0.6"'),
    ),
    shape(
      `M${x - 118} ${y - 8} H${x + 118} L${x + 110} ${y + 20} Q${x + 60} ${y + 6} ${x} ${y + 26} Q${x - 60} ${y + 6} ${x - 110} ${y + 20} Z`,
      accent,
    ),
  ].join('');
}
