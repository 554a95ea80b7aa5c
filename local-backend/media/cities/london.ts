/*
 * Composes a riverside from two rows of houses, distant towers, a parliament with a clock tower,
 * and a wheel. They form one string that is painted and also passed to river. The bridge is
 * painted last, over the water, and is not in that string.
 */
import type { Brush } from '../brush.ts';
import { place } from '../evenings/night.ts';
import { houses } from '../scenes/city.ts';
import { circle, glow, line, rectangle, shape } from '../shapes.ts';
import { wheel } from './wheel.ts';
import { lowSun, river, windows } from './wide.ts';

const shore = 416;

/** The clock tower and the big wheel, with the river between them. */
export function london(brush: Brush): string {
  const { far, middle, near } = brush.palette;
  // Goes from far to near. The strip at the end starts at x = 560, so it covers the foot of the
  // wheel and leaves the parliament alone.
  const town = [
    place(houses(brush, far, 400, 90, 0), [400, 400], [450, shore], 1.15),
    shape(`M418 ${shore} L440 214 L444 214 L466 ${shore} Z`, far),
    shape(`M520 ${shore} V330 Q522 268 541 254 Q560 268 562 330 V${shore} Z`, far),
    place(houses(brush, middle, 400, 46, 0.35), [400, 400], [450, shore], 1.15),
    parliament(brush),
    wheel(brush, 676, 304, 98, shore),
    rectangle(560, shore - 12, 340, 14, near),
  ].join('');
  return [lowSun(brush, shore, 566, 330), town, river(brush, shore, town), bridge(brush)].join('');
}

function parliament(brush: Brush): string {
  const { middle, near, light, accent } = brush.palette;
  const pinnacles = brush.repeat(11, (index) => shape(`M${112 + index * 16} 352 l4 -20 l4 20 Z`, near));
  // The clock tower is painted after the hall and hides its right end, where they overlap from 284
  // to 288. The clock's hands start from the centre of its face, so they must move with it.
  return [
    rectangle(108, 350, 180, shore - 350, near),
    pinnacles,
    windows(brush, [116, 360, 284, 408], [4, 15], 0.75, 'rx="2"'),
    rectangle(70, 292, 42, shore - 292, near),
    shape('M68 294 v-18 l4 -12 l4 12 v8 h30 v-8 l4 -12 l4 12 v18 Z', near),
    line('M91 284 V240', near, 2.5),
    shape('M92 241 h20 l-5 6 l5 6 h-20 Z', accent),
    windows(brush, [76, 304, 106, 400], [5, 22], 0.6, 'rx="2.5"'),
    rectangle(284, 264, 34, shore - 264, near),
    rectangle(280, 262, 42, 44, near),
    shape('M280 262 L290 238 H312 L322 262 Z', middle),
    rectangle(291, 226, 20, 13, near),
    shape('M289 227 L301 188 L313 227 Z', middle),
    line('M301 190 V178', near, 2),
    glow(301, 284, 46, 0.8),
    circle(301, 284, 16, light),
    line('M301 284 V273 M301 284 L309 288', near, 2.4),
    windows(brush, [288, 316, 314, 408], [3, 24], 0.3, 'rx="1.5"'),
  ].join('');
}

function bridge({ palette, repeat }: Brush): string {
  const { middle, near, light } = palette;
  // Traces the underside from right to left with relative commands, so the index is not needed.
  // Five arches of 7 + 52 units and the final 11 make 306, exactly the distance from 620 back to
  // 314. Another arch needs a wider bridge.
  const arches = repeat(5, () => 'h-7 q-26 -34 -52 0');
  const lamps = repeat(6, (index) => {
    const x = 324 + index * 58;
    return line(`M${x} 398 v-16`, near, 2) + glow(x, 380, 16) + circle(x, 380, 2.6, light);
  });
  // The bus comes first because its lower edge at 395 is hidden by the road, which begins at 394.
  return [
    bus(430, 380),
    shape(`M314 396 H620 V430 ${arches} h-11 Z`, near),
    rectangle(314, 394, 306, 4, middle),
    lamps,
  ].join('');
}

function bus(x: number, y: number): string {
  // The colours are fixed, so the bus looks the same with every palette.
  return [
    rectangle(x, y - 10, 42, 25, '#d8372f', 'rx="3"'),
    rectangle(x + 4, y - 7, 34, 6, '#ffe9c4', 'rx="1"'),
    rectangle(x + 4, y + 3, 25, 6, '#ffe9c4', 'rx="1"'),
  ].join('');
}
