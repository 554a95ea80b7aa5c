/*
 * Draws a grill under a rail of pans. The room, its glow and the pans use scene coordinates, while
 * the fire and the food sit in an enlarged group with coordinates of their own. Inside that group
 * the order runs from the bed through coals and flames to the bars and then the food, so the meat
 * rests on top of the fire.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, glow, line, rectangle, shape, steam } from '../shapes.ts';

/** Meat and vegetables over the coals. */
export function grill(brush: Brush): string {
  const { middle, near, light } = brush.palette;
  const coals = brush.repeat(26, () =>
    ellipse(
      brush.between(90, 710),
      brush.between(500, 570),
      brush.between(18, 34),
      brush.between(11, 18),
      brush.pick(['#2b2226', '#3a2a2a', '#e4572e', '#f59a3c']),
    ),
  );
  const flames = brush.repeat(16, () =>
    flame(brush.between(100, 700), brush.between(516, 548), brush.between(50, 190), brush.between(18, 40)),
  );
  // Bars stand 50 apart at the back and 54 at the front, spreading from 74–724 to 46–748 to
  // suggest depth.
  const bars = brush.repeat(14, (index) => line(`M${74 + index * 50} 430 L${46 + index * 54} 470`, '#1b1718', 7));
  // The group scales first and then shifts: x 400 stays at 400, y 470 becomes 414, and the bed's
  // sides at 40 and 760 land at -32 and 832, past the canvas edges.
  return [
    background('url(#room)'),
    glow(400, 470, 430, 0.55),
    hanging(near, light),
    `<g transform="translate(-80 -150) scale(1.2)">${[
      rectangle(40, 470, 720, 200, middle),
      rectangle(40, 470, 720, 200, '#1b1718', 'opacity="0.72"'),
      glow(400, 540, 330, 0.6),
      coals,
      flames,
      bars,
      line('M60 432 H740 M40 470 H760', '#1b1718', 9),
      steak(brush, 282, 430),
      skewer(brush, 440, 430),
      steam(300, 380, 150),
    ].join('')}</g>`,
  ].join('');
}

function flame(x: number, y: number, height: number, w: number): string {
  // Scales the outline about its base, so both tongues share a foot: a flame of height 100 and w
  // 30 gets an inner one of 58 and 17.4.
  const tongue = (part: number) => {
    const [h, side] = [height * part, w * part];
    return `M${x} ${y - h} C${x + side * 0.2} ${y - h * 0.6} ${x + side} ${y - h * 0.5} ${x + side * 0.7} ${y - h * 0.15} Q${x + side * 0.4} ${y} ${x} ${y} Q${x - side * 0.9} ${y} ${x - side * 0.8} ${y - h * 0.3} C${x - side * 0.7} ${y - h * 0.6} ${x - side * 0.1} ${y - h * 0.6} ${x} ${y - h}`;
  };
  return shape(tongue(1), '#f2762e', 'opacity="0.75"') + shape(tongue(0.58), '#ffd27a', 'opacity="0.9"');
}

/**
 * The lighter top repeats the dark outline slightly smaller and 8 higher, leaving a dark edge
 * below that reads as thickness.
 */
function steak(brush: Brush, x: number, y: number): string {
  const marks = [-70, -34, 2, 38].map((dx) => `M${x + dx} ${y - 62} l22 48`).join(' ');
  return [
    shape(
      `M${x - 112} ${y - 20} q-10 -58 60 -60 q60 -14 112 4 q58 10 50 46 q-6 30 -70 30 h-96 q-50 2 -56 -20`,
      '#7a3427',
    ),
    shape(
      `M${x - 104} ${y - 28} q-2 -46 58 -46 q56 -12 106 4 q50 10 44 36 q-8 20 -64 20 h-92 q-46 2 -52 -14`,
      brush.pick(['#a34a35', '#94402f']),
    ),
    line(marks, '#4a1d17', 8, 'opacity="0.75"'),
    ellipse(x + 74, y - 46, 17, 10, '#f6dcc0', 0.9),
  ].join('');
}

/**
 * Pieces cover x to x + 224 and hide the stick, which shows 30 on the left and 38 on the right.
 */
function skewer(brush: Brush, x: number, y: number): string {
  const pieces = brush.repeat(6, (index) => {
    const colour = brush.pick(['#e2603f', '#f3b64c', '#6f9a4a', '#8c3f5e', '#c98b4a']);
    return (
      rectangle(x + index * 38, y - 42, 34, 36, colour, 'rx="10"') +
      rectangle(x + 6 + index * 38, y - 38, 12, 6, '#fff', 'rx="3" opacity="0.3"')
    );
  });
  return line(`M${x - 30} ${y - 24} H${x + 262}`, '#d8c3a0', 5) + pieces;
}

function hanging(near: string, light: string): string {
  // The hook stops at 150 - r, the pan's top edge, so pans of different sizes hang with their
  // centres level.
  const pan = (x: number, r: number) =>
    line(`M${x} 60 V${150 - r}`, near, 7) + circle(x, 150, r, near) + circle(x, 150, r - 9, light, 0.1);
  return rectangle(60, 48, 680, 12, near) + pan(130, 44) + pan(248, 34) + pan(560, 38) + pan(672, 48);
}
