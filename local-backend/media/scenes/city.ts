/*
 * Draws two views, a skyline and a mountain town, from shared parts that are also exported for use
 * elsewhere. Both lay down the sky first and then work from the farthest layer to the nearest, so
 * reordering the arrays changes what hides what. Rows of buildings come from one generator, which
 * is given a colour, a ground height, a maximum rise and a share of lit windows.
 */
import type { Brush } from '../brush.ts';
import { circle, ellipse, glow, line, rectangle, shape, sky, water } from '../shapes.ts';

/** The towers of a city at sunset. */
export function skyline(brush: Brush): string {
  const { far, middle, near, light } = brush.palette;
  // One x serves the tower's shaft, pod, tip and glow, keeping them aligned. Its foot at y 420
  // disappears behind the middle row, whose solid base starts at 450 - 200 / 4 = 400.
  const mast = brush.between(470, 610);
  return [
    sky(brush, 400),
    houses(brush, far, 400, 190, 0),
    line(`M${mast} 420 V130`, far, 12),
    shape(`M${mast - 24} 190 h48 l-8 30 h-32 Z`, far),
    line(`M${mast} 130 V88`, far, 4),
    glow(mast, 88, 26),
    houses(brush, middle, 450, 200, 0.25),
    houses(brush, near, 530, 190, 0.4),
    ellipse(400, 610, 520, 40, light, 0.08),
  ].join('');
}

/** A flat-topped mountain over a town by the water. */
export function mountain(brush: Brush): string {
  const { middle, near } = brush.palette;
  const rock = flatMountain(brush);
  // The first boat stays at x 190, as index 0 cancels the drawn gap; the second lands between 410
  // and 520.
  return [
    sky(brush, 250),
    rock,
    shape('M-20 452 Q60 380 150 404 Q240 420 330 430 H820 V600 H-20 Z', middle),
    houses(brush, near, 474, 52, 0.5),
    water(brush, 474, 600),
    brush.repeat(2, (index) => sail(brush, 190 + index * brush.between(220, 330), 520 + index * 22)),
  ].join('');
}

export function flatMountain(brush: Brush): string {
  const { far, middle, light } = brush.palette;
  const cloud = brush.repeat(9, (index) =>
    ellipse(236 + index * 42, 176 + brush.between(-5, 7), brush.between(40, 66), brush.between(9, 17), light, 0.8),
  );
  const gullies = brush.repeat(8, (index) => {
    const [x, foot] = [226 + index * 46 + brush.between(-9, 9), brush.between(262, 318)];
    return shape(`M${x - 7} 184 L${x + 9} 184 L${x + brush.between(10, 20)} ${foot} Z`, middle, 'opacity="0.4"');
  });
  return [
    shape(
      'M-20 440 Q70 396 124 342 Q150 312 178 214 L204 184 H596 L624 206 Q644 316 690 344 Q760 380 820 430 V600 H-20 Z',
      far,
    ),
    gullies,
    shape('M596 184 L624 206 Q644 316 690 344 Q760 380 820 430 V480 H590 Q650 400 596 184 Z', middle, 'opacity="0.4"'),
    `<g filter="url(#soft)">${cloud}</g>`,
  ].join('');
}

/**
 * The solid strip fills gaps between buildings, and each building rises at least rise / 3, above
 * the strip's rise / 4. For a rise of zero or more, x advances by at least 12 per pass, so the
 * loop ends.
 */
export function houses(brush: Brush, fill: string, floor: number, rise: number, lit: number): string {
  let row = rectangle(0, floor - rise / 4, 800, 600, fill);
  for (let x = -20; x < 800;) {
    const [w, h] = [brush.between(rise / 4 + 14, rise / 3 + 34), brush.between(rise / 3, rise)];
    row += rectangle(x, floor - h, w, h + 130, fill, 'rx="2"');
    // A lit value of 0 is falsy and skips the windows entirely; 0.4 gives each slot a chance of
    // 0.24.
    for (let y = floor - h + 10; lit && y < floor; y += 17) {
      for (let dx = 8; dx < w - 10; dx += 15) {
        if (brush.chance(lit * 0.6)) row += rectangle(x + dx, y, 6, 8, brush.palette.light, 'rx="1" opacity="0.75"');
      }
    }
    x += w + brush.between(-2, 10);
  }
  return row;
}

export function sail({ palette }: Brush, x: number, y: number): string {
  return (
    shape(`M${x} ${y} v-44 q24 24 26 44 Z M${x - 4} ${y} v-34 q-16 18 -18 34 Z`, palette.light) +
    shape(`M${x - 26} ${y + 4} h58 l-9 11 h-40 Z`, palette.near) +
    circle(x, y - 46, 2, palette.accent)
  );
}
