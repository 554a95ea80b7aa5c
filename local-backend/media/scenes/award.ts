/*
 * Builds a medal from a fixed design, with the two metal colours as the only difference between
 * the exported versions. They take no brush, so a key has no influence on them.
 */
import { circle, line, shape } from '../shapes.ts';

/** A medal with a laurel wreath, to show on top of other pictures. */
function award(metal: string, shine: string): string {
  const leaves = Array.from({ length: 7 }, (_, index) => {
    // A leaf starts 168 units below the medal's centre and is turned around it. The angles run
    // from 38 to 140 degrees, and `side` mirrors them.
    const leaf = (side: number) =>
      `<g transform="rotate(${side * (38 + index * 17)} 400 300) translate(400 468)">${shape('M-11 0 q11 -32 22 0 q-11 32 -22 0', '#fff')}</g>`;
    return leaf(1) + leaf(-1);
  });
  return [
    shape('M320 400 L276 588 L346 552 L384 600 L400 430 L416 600 L454 552 L524 588 L480 400 Z', '#c8553d'),
    circle(400, 300, 220, metal),
    circle(400, 300, 196, shine),
    circle(400, 300, 186, metal),
    leaves.join(''),
    shape('M400 196 L428 262 L500 268 L445 315 L462 385 L400 347 L338 385 L355 315 L300 268 L372 262 Z', '#fff'),
    line('M266 200 Q300 140 366 124', '#fff', 12, 'opacity="0.5"'),
  ].join('');
}

export const winner = () => award('#d9a233', '#f3cf78');
export const shortListed = () => award('#3f7d84', '#8cc3b0');
export const runnerUp = () => award('#8f97a3', '#d5dae1');
