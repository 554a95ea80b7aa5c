/*
 * Draws the scene as SVG elements from back to front: the wall, the shelves, a glow, the table and
 * then the things on it. The colour of the drink is picked once and passed to the bottle and both
 * glasses, so that they match. `url(#room)` refers to a definition by its id, which the SVG around
 * these elements has to contain.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, glow, line, rectangle, shape, width } from '../shapes.ts';
import { candle } from './dinner.ts';

/** A bottle and two glasses in front of the cellar's shelves. */
export function wine(brush: Brush): string {
  const { middle, near, light } = brush.palette;
  const drink = brush.pick(['#8c2f45', '#6d1f38', '#e8cf86', '#ef9a94']);
  return [
    background('url(#room)'),
    shelves(brush),
    glow(400, 250, 330, 0.6),
    rectangle(0, 470, width, 130, near),
    rectangle(0, 470, width, 5, light, 'opacity="0.35"'),
    ellipse(400, 500, 250, 16, middle, 0.6),
    bottle(brush, brush.between(300, 322), drink),
    glass(light, 440, drink, 1),
    glass(light, 560, drink, 0.9),
    `<g transform="translate(0 14)">${candle(brush, 180)}</g>`,
  ].join('');
}

function shelves(brush: Brush): string {
  const { far, middle, near } = brush.palette;
  const row = (y: number) =>
    brush.repeat(11, (index) => {
      // The centres run from 38 to 768, so with a radius of 25 all circles stay within the width
      // of 800, with gaps of 23 between them.
      const x = 38 + index * 73;
      // The colour is picked even if the place then stays empty. Picking it only for filled places
      // would change the sequence of calls to the brush.
      const cap = circle(x, y, 25, brush.pick([far, middle])) + circle(x, y, 11, near, 0.55);
      return brush.chance(0.85) ? cap : '';
    }) + rectangle(0, y + 32, width, 8, near);
  return `<g opacity="0.7">${[60, 140, 220, 300].map(row).join('')}</g>`;
}

/**
 * The outline is symmetrical about `x` and 86 wide at the body, like the label. It ends at 190 +
 * 72 + 40 + 30 + 150 + 12 = 494, the height at which `glass` puts its foot.
 */
export function bottle({ palette }: Brush, x: number, drink: string): string {
  const { near, light, accent } = palette;
  // Compares with the exact string from the list in `wine`, so a change to that colour has to be
  // made in both places.
  const glass = drink === '#e8cf86' ? '#6f8f5a' : near;
  return [
    shape(
      `M${x - 13} 190 h26 v72 q0 22 20 40 q10 10 10 30 v150 q0 12 -12 12 h-62 q-12 0 -12 -12 v-150 q0 -20 10 -30 q20 -18 20 -40 Z`,
      glass,
    ),
    line(`M${x - 28} 340 V470`, '#fff', 6, 'opacity="0.22"'),
    rectangle(x - 15, 184, 30, 46, accent, 'rx="3"'),
    rectangle(x - 43, 356, 86, 84, light, 'rx="3"'),
    circle(x, 388, 17, accent),
    line(`M${x - 24} 420 H${x + 24}`, near, 3, 'opacity="0.6"'),
  ].join('');
}

/**
 * The origin is the middle of the foot, so a scaled glass still stands at y = 494. At 0.9 its rim,
 * 246 above the foot, comes to 494 - 221.4 = 272.6.
 */
export function glass(light: string, x: number, drink: string, scale: number): string {
  return `<g transform="translate(${x} 494) scale(${scale})">${[
    ellipse(0, 0, 44, 7, light, 0.75),
    rectangle(-2.5, -104, 5, 104, light, 'opacity="0.8"'),
    shape('M-46 -246 C-62 -150 -34 -104 0 -104 C34 -104 62 -150 46 -246 Z', light, 'opacity="0.24"'),
    shape('M-53 -182 C-50 -130 -26 -110 0 -110 C26 -110 50 -130 53 -182 Z', drink),
    ellipse(0, -182, 53, 7, '#fff', 0.22),
    line('M-36 -226 q-9 34 0 68', '#fff', 5, 'opacity="0.5"'),
  ].join('')}</g>`;
}
