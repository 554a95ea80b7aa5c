/*
 * Layers a morning scene from the outside in: sky and sun, a row of roofs, the window frame, the
 * sill, then the vase and the cup. Each layer hides the loose ends of the one before, so the array
 * order matters.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, glow, line, rectangle, shape, steam, width } from '../shapes.ts';

/** A cup of coffee on a window sill in the morning. */
export function coffee(brush: Brush): string {
  const { far, middle, near, light, accent } = brush.palette;
  const cup = brush.pick([light, accent]);
  const inside = brush.pick(['#7b4b2a', '#a9744a']);
  // Blocks 66 wide every 70 leave narrow gaps. Their bottoms lie at y 470 or lower, hidden by the
  // sill that starts at 446.
  const town = brush.repeat(12, (index) =>
    rectangle(index * 70 - 10, 400 - brush.between(40, 130), 66, 200, far, 'opacity="0.6"'),
  );
  // Saucer, handle, body and rim share the one picked cup colour. The body follows the handle to
  // cover its start at x 508, and the rim's radius of 114 matches the body's opening from 286 to
  // 514.
  return [
    background('url(#sky)'),
    glow(560, 190, 360, 0.8),
    town,
    rectangle(0, 0, width, 18, middle),
    rectangle(212, 0, 14, 460, middle),
    rectangle(620, 0, 14, 460, middle),
    rectangle(0, 446, width, 160, near),
    rectangle(0, 446, width, 8, light, 'opacity="0.35"'),
    shape('M240 454 H610 L700 600 H300 Z', light, 'opacity="0.1"'),
    vase(brush),
    ellipse(404, 524, 190, 17, '#000', 0.2),
    ellipse(400, 512, 172, 19, cup),
    ellipse(400, 508, 118, 10, near, 0.18),
    steam(400, 318, 170),
    line('M508 388 q66 -8 58 38 q-8 42 -76 40', cup, 17),
    shape('M286 354 C288 454 326 508 400 508 C474 508 512 454 514 354 Z', cup),
    shape('M296 380 C302 446 328 488 366 500 C334 474 318 430 314 380 Z', '#fff', 'opacity="0.4"'),
    ellipse(400, 354, 114, 20, cup),
    ellipse(400, 354, 114, 20, '#fff', 0.3),
    ellipse(400, 357, 102, 15, inside),
    ellipse(400, 359, 46, 7, '#f6e2c4', 0.9),
  ].join('');
}

function vase(brush: Brush): string {
  const { far, middle, accent } = brush.palette;
  const x = brush.pick([128, 150]);
  // Twigs fan out from x - 60 to x + 60 but share a root at y 400, which the vase, painted
  // afterwards, conceals.
  const twigs = brush.repeat(5, (index) => {
    const [tipX, tipY] = [x - 60 + index * 30, brush.between(196, 262)];
    const flower = circle(tipX, tipY, 13, accent) + circle(tipX, tipY, 5, '#fff3c9');
    return line(`M${x} 400 Q${x} 320 ${tipX} ${tipY}`, middle, 4) + flower;
  });
  return (
    twigs +
    shape(`M${x - 17} 378 h34 q-6 24 14 56 q14 42 -20 50 h-22 q-34 -8 -20 -50 q20 -32 14 -56`, far) +
    ellipse(x, 378, 17, 4, middle)
  );
}
