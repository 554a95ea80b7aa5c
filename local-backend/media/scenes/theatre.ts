/*
 * Frames a small performance with curtains and looks at it over rows of seats. The lit stage and
 * performer come first, the curtains and valance cover its edges, and the dark floor and seats
 * close the front. One picked velvet set colours curtains, valance and seats, and the performer is
 * a function of the ink colour, one of them shared with the stage scene.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, glow, line, rectangle, shape, width } from '../shapes.ts';
import { singer } from './stage.ts';

/** A lit theatre stage, seen from the dark seats. */
export function theatre(brush: Brush): string {
  const { middle, near, light } = brush.palette;
  // The order is main, dark, bright, and the helpers below unpack the colours by position.
  const velvet = brush.pick([
    ['#8c2f39', '#6d1f2c', '#b5434d'],
    ['#2f5d62', '#1f4448', '#4b8086'],
    ['#4b3170', '#35205a', '#6c4c99'],
  ]);
  // The right curtain is the left one mirrored by x → 800 - x, so its edge at 236 lands on 564.
  // The floor from y 490 hides both hems and must follow them.
  return [
    background('url(#room)'),
    glow(400, 330, 330, 0.85),
    shape('M400 30 L236 452 H564 Z', 'url(#beam)', 'opacity="0.55"'),
    rectangle(0, 438, width, 60, middle),
    ellipse(400, 448, 190, 13, light, 0.7),
    brush.pick([singer, chairAndHat, duo])(near),
    curtain(velvet, 1),
    `<g transform="translate(800 0) scale(-1 1)">${curtain(velvet, 2)}</g>`,
    valance(velvet),
    rectangle(0, 490, width, 110, near),
    seats(brush, velvet),
  ].join('');
}

function curtain([main, dark, bright]: string[], seed: number): string {
  const folds = Array.from({ length: 5 }, (_, index) => {
    // The seed only shifts the folds by 2 for each step, so the mirrored curtain is not an exact
    // copy.
    const x = 18 + index * 40 + seed * 2;
    return line(`M${x} 60 Q${x + 12} 300 ${x - index * 7} 488`, index % 2 ? dark : bright, 13, 'opacity="0.45"');
  });
  return (
    shape('M0 0 H236 Q226 190 168 300 Q196 400 182 490 H0 Z', main) +
    folds.join('') +
    shape('M120 292 q40 -12 60 8 l-2 15 q-30 -10 -58 -2 Z', '#e9b23b')
  );
}

function valance([main, dark]: string[]): string {
  const swags = Array.from({ length: 6 }, (_, index) => {
    // Six swags of 134 reach 804, just past the right edge, so no gap is left.
    const x = index * 134;
    return (
      shape(`M${x} 0 H${x + 134} V56 Q${x + 67} 128 ${x} 56 Z`, index % 2 ? main : dark) +
      line(`M${x} 56 Q${x + 67} 128 ${x + 134} 56`, '#e9b23b', 5)
    );
  });
  return swags.join('');
}

function seats(brush: Brush, [main, dark]: string[]): string {
  const row = (y: number, fill: string, count: number) =>
    brush.repeat(count, (index) => {
      const x = (index + 0.5) * (width / count);
      // The head is painted before its seat, which covers the part below y and leaves the guest
      // seen from behind.
      const guest = brush.chance(0.6) ? circle(x, y - 12, 19, brush.palette.near) : '';
      return guest + rectangle(x - width / count / 2 + 5, y, width / count - 10, 90, fill, 'rx="22"');
    });
  // The back row comes first so that the front one overlaps it. Fewer seats across the same width
  // are larger, about 89 against 73, which brings the front row closer.
  return row(512, dark, 11) + row(552, main, 9);
}

function chairAndHat(ink: string): string {
  return (
    line('M362 446 V300 M362 374 H430 V446', ink, 11, 'stroke-linejoin="round"') +
    shape('M384 366 h52 l-4 -40 h-44 Z M372 362 h76 v9 h-76 Z', ink)
  );
}

function duo(ink: string): string {
  // The sign of arm sets the direction: the left figure reaches from 350 to 410 and the right from
  // 456 to 396, so their hands meet in the middle.
  const person = (x: number, arm: number) =>
    circle(x, 272, 21, ink) +
    shape(`M${x - 25} 306 Q${x} 290 ${x + 25} 306 L${x + 28} 446 H${x - 28} Z`, ink) +
    line(`M${x} 322 L${x + arm} 336 L${x + arm * 1.5} 300`, ink, 11, 'stroke-linejoin="round"');
  return person(350, 40) + person(456, -40);
}
