/*
 * Paints a window with city-like lights first, then a hanging lamp, and then the table with its
 * things and their reflection. Everything is one string of SVG, in which later elements cover
 * earlier ones.
 */
import type { Brush } from '../brush.ts';
import { candle } from '../scenes/dinner.ts';
import { bottle, glass } from '../scenes/wine.ts';
import { ellipse, glow, line, rectangle, shape } from '../shapes.ts';
import { blurredLights, height, place, width } from './night.ts';

/** A table at a window, with lit candles. */
export function dinner(brush: Brush): string {
  const { middle, near, light, accent } = brush.palette;
  const drink = '#8c2f45';
  // Kept in the coordinates of the smaller scenes and joined once, so that the table and its
  // reflection show the same things.
  const things = [
    candle(brush, 130),
    bottle(brush, 280, drink),
    glass(light, 440, drink, 1),
    glass(light, 590, drink, 0.95),
    `<g transform="translate(170 20) scale(0.95)">${candle(brush, 560)}</g>`,
  ].join('');
  // The lights can lie outside the window, since their x runs over the whole width, so they are
  // clipped to the pane. The reflection maps y to 2170 - y, which keeps 1085, the height of the
  // things on the table, in place.
  return [
    rectangle(0, 0, width, height, near),
    rectangle(60, 200, 780, 820, 'url(#sky)'),
    `<clipPath id="pane"><rect x="60" y="200" width="780" height="820"/></clipPath><g clip-path="url(#pane)">${blurredLights(brush, 60, 640, 1000)}</g>`,
    line('M60 200 H840 V1020 H60 Z M450 200 V1020 M60 470 H840', middle, 14),
    line('M450 0 V300', near, 5),
    glow(450, 400, 420, 0.6),
    shape('M350 390 Q356 290 450 290 Q544 290 550 390 Z', accent),
    ellipse(450, 390, 100, 12, light),
    rectangle(0, 1010, width, height, near),
    ellipse(450, 1090, 640, 90, middle, 0.9),
    rectangle(0, 1090, width, height, middle, 'opacity="0.9"'),
    rectangle(0, 1010, width, height - 1010, 'url(#fall)'),
    glow(450, 1080, 460, 0.45),
    `<g opacity="0.12" transform="translate(0 2170) scale(1 -1)">${place(things, [400, 494], [450, 1085], 1.2)}</g>`,
    place(things, [400, 494], [450, 1085], 1.2),
  ].join('');
}
