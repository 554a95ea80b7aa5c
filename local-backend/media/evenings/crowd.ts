/*
 * Draws a row of overlapping figures with random hair, arms and small shifts. Each figure is made
 * in units of its head size, then scaled and moved into place.
 */
import type { Brush } from '../brush.ts';
import { ellipse, line, shape } from '../shapes.ts';
import { width } from './night.ts';

/** A row of people seen from behind, with their heads around `y`. */
export function crowd(brush: Brush, y: number, size: number, ink: string, rim: string): string {
  // One extra person covers the right edge. With size 50, the step is 125 and nine people stand at
  // about 0 to 1000.
  const step = size * 2.5;
  return brush.repeat(Math.ceil(width / step) + 1, (index) => {
    const [x, top] = [index * step + brush.between(-size / 2, size / 2), y + brush.between(-size / 2, size / 2)];
    return person(brush, x, top, size, ink, rim);
  });
}

function person(brush: Brush, x: number, y: number, size: number, ink: string, rim: string): string {
  const hair = brush.pick([
    'M-0.5 -1.3 a0.5 0.5 0 0 1 1 0 a0.5 0.5 0 0 1 -1 0',
    'M-1 1.9 Q-1.2 -1.2 0 -1.2 Q1.2 -1.2 1 1.9 Z',
    'M-1.2 0.3 Q-1.5 -1.4 0 -1.5 Q1.5 -1.4 1.2 0.3 Q0.9 1 0 1 Q-0.9 1 -1.2 0.3',
    '',
    '',
  ]);
  // Whole random numbers are divided by 10, so an elbow is 2 to 2.5 units out. The hand ends above
  // the head, at negative y.
  const arm = (side: number) => {
    const [elbow, hand] = [side * brush.between(20, 25), side * brush.between(12, 24)].map((reach) => reach / 10);
    return `M${side * 1.7} 2.6 L${elbow} 0.5 L${hand} -${brush.between(15, 26) / 10}`;
  };
  // The arms are all computed before the choice, so each person uses the same number of random
  // values whatever is picked.
  const arms = brush.pick(['', '', '', arm(1), arm(-1), arm(1) + arm(-1)]);
  const body = 'M-0.4 0.5 H0.4 V1.35 C1.5 1.55 2.1 1.8 2.2 3.4 V14 H-2.2 V3.4 C-2.1 1.8 -1.5 1.55 -0.4 1.35 Z';
  // The colours are inherited, so the same figure can serve for both layers below.
  const figure =
    ellipse(0, 0, 0.86, 1.04, 'inherit') +
    shape(hair + body, 'inherit') +
    line(arms, 'inherit', 0.55, 'stroke-linejoin="round"');
  // The rim layer comes first and sits 0.09 units higher, so a thin edge of it shows above the ink
  // layer.
  const layer = (colour: string, more: string) =>
    `<g fill="${colour}" stroke="${colour}" stroke-width="0" ${more}>${figure}</g>`;
  return `<g transform="translate(${x} ${y}) scale(${size})">${layer(rim, 'opacity="0.5" transform="translate(0 -0.09) scale(0.96 1)"')}${layer(ink, '')}</g>`;
}
