/*
 * Draws a beach from the horizon to the front, with the sea over the foot of the hills and the
 * sand over the edge of the sea. The parasol and chairs come last and take their colours from the
 * palette, while the sand is picked from a short list of its own.
 */
import type { Brush } from '../brush.ts';
import { ellipse, hills, line, shape, sky, water } from '../shapes.ts';

/** A parasol and two chairs on a beach. */
export function beach(brush: Brush): string {
  const { far, light } = brush.palette;
  const sand = brush.pick(['#f3d9b0', '#eccb9b', '#f7e3c4']);
  // The pale strip of foam has the same outline as the sand, 16 units higher. If you change one
  // curve, change the other, or the strip becomes uneven.
  return [
    sky(brush, 300),
    hills(brush, 316, brush.between(30, 90), far),
    water(brush, 312, 480),
    shape('M0 446 Q200 410 420 442 T800 420 V600 H0 Z', light, 'opacity="0.75"'),
    shape('M0 462 Q200 426 420 458 T800 436 V600 H0 Z', sand),
    shape('M0 540 Q260 500 520 540 T800 528 V600 H0 Z', '#000', 'opacity="0.05"'),
    parasol(brush),
    chair(brush, 318),
    chair(brush, 452),
  ].join('');
}

function parasol({ palette }: Brush): string {
  const { near, light, accent } = palette;
  // The accent colour fills the whole canopy first. The light shape then covers the second and
  // fifth of its six panels, so its points must match the scallops, which are 62 wide.
  return `<g transform="rotate(-7 400 520)">${[
    ellipse(430, 536, 170, 13, '#000', 0.14),
    line('M400 534 V208', near, 7),
    shape(
      'M214 306 Q232 196 400 190 Q568 196 586 306 Q555 288 524 306 Q493 288 462 306 Q431 288 400 306 Q369 288 338 306 Q307 288 276 306 Q245 288 214 306 Z',
      accent,
    ),
    shape(
      'M276 306 Q296 214 400 190 Q346 222 338 306 Q307 288 276 306 Z M462 306 Q454 222 400 190 Q504 214 524 306 Q493 288 462 306 Z',
      light,
    ),
    line('M400 190 V176', near, 7),
  ].join('')}</g>`;
}

function chair({ palette }: Brush, x: number): string {
  const { near, light, accent } = palette;
  // A chair reaches from `x - 28` to `x + 80`. With 134 between the two chairs, a gap of 26
  // remains.
  return [
    line(`M${x} 540 L${x + 62} 472 M${x + 74} 540 L${x + 8} 486`, near, 5),
    shape(`M${x - 28} 424 L${x - 14} 420 L${x + 14} 486 L${x + 78} 482 L${x + 80} 494 L${x + 6} 500 Z`, light),
    line(`M${x - 14} 444 L${x + 6} 490 L${x + 72} 487`, accent, 4, 'stroke-linejoin="round"'),
  ].join('');
}
