/*
 * Paints a sunset backdrop and a bar, then sets one of three drinks on it. The glasses are
 * interchangeable: they take just the brush, are centred on x 400 and stand near y 500, where the
 * glow and the dark ellipse await them. Within a glass, translucent layers are stacked so that
 * liquid, ice and highlights show through one another. A shared helper draws the fruit slice.
 */
import type { Brush } from '../brush.ts';
import { circle, ellipse, glow, hills, line, rectangle, shape, sky, water, width } from '../shapes.ts';

/** A cocktail on a bar at sunset. */
export function cocktail(brush: Brush): string {
  const { far, near, light } = brush.palette;
  // Picks a function, not markup; it runs in the last array entry, so the other two glasses are
  // not drawn at all.
  const glass = brush.pick([coupe, tumbler, spritz]);
  const lights = brush.repeat(7, () =>
    circle(brush.between(30, 770), brush.between(60, 300), brush.between(8, 26), light, 0.13),
  );
  return [
    sky(brush, 360),
    hills(brush, 372, 46, far),
    water(brush, 370, 490),
    lights,
    rectangle(0, 478, width, 130, near),
    rectangle(0, 478, width, 5, light, 'opacity="0.35"'),
    glow(400, 505, 190, 0.35),
    ellipse(400, 508, 120, 11, near, 0.6),
    glass(brush),
  ].join('');
}

function coupe(brush: Brush): string {
  const { light } = brush.palette;
  // The drink's path is inset from the bowl and its top edge, 298 to 502, matches the surface
  // ellipse of radius 102. The rim stroke is a single arc along the near edge, while the other two
  // glasses stroke the full oval.
  return [
    shape('M396 352 h8 l3 140 h-14 Z', light, 'opacity="0.75"'),
    ellipse(400, 496, 62, 9, light, 0.7),
    shape('M292 236 C296 320 346 358 400 358 C454 358 504 320 508 236 Z', light, 'opacity="0.28"'),
    shape('M298 262 C308 322 350 350 400 350 C450 350 492 322 502 262 Z', 'url(#drink)'),
    ellipse(400, 262, 102, 13, light, 0.5),
    ellipse(400, 236, 108, 14, light, 0.22),
    line('M292 236 a108 14 0 0 0 216 0', light, 2.5, 'opacity="0.8"'),
    line('M318 274 C326 310 346 330 368 338', '#fff', 7, 'opacity="0.4"'),
    citrus(brush, 484, 222, 36),
  ].join('');
}

function tumbler(brush: Brush): string {
  const { light, middle } = brush.palette;
  // Cubes alternate between x 350 and 402 and drop 38 each time. Adding 22, half a side, to the
  // rotation centre makes each cube turn in place.
  const ice = brush.repeat(4, (index) => {
    const [x, y] = [350 + (index % 2) * 52, 292 + index * 38];
    return rectangle(
      x,
      y,
      44,
      44,
      '#fff',
      `rx="9" opacity="0.3" transform="rotate(${brush.between(-24, 24)} ${x + 22} ${y + 22})"`,
    );
  });
  return [
    line(`M${brush.between(430, 446)} 470 L470 150`, middle, 7),
    shape('M326 216 L342 486 Q343 500 358 500 H442 Q457 500 458 486 L474 216 Z', light, 'opacity="0.26"'),
    shape('M331 268 L345 482 Q346 492 358 492 H442 Q454 492 455 482 L469 268 Z', 'url(#drink)'),
    ice,
    ellipse(400, 268, 69, 9, light, 0.55),
    line('M326 216 a74 10 0 0 0 148 0 a74 10 0 0 0 -148 0', light, 2.5, 'opacity="0.8"'),
    line('M346 290 L355 450', '#fff', 7, 'opacity="0.4"'),
    citrus(brush, 330, 214, 36),
  ].join('');
}

export function spritz(brush: Brush): string {
  const { light } = brush.palette;
  // The slice comes before the ice and the surface, so it appears sunk in the drink; the other
  // glasses add it last, on the rim.
  return [
    shape('M396 384 h8 l3 108 h-14 Z', light, 'opacity="0.75"'),
    ellipse(400, 496, 64, 9, light, 0.7),
    shape('M318 176 C288 300 326 388 400 388 C474 388 512 300 482 176 Z', light, 'opacity="0.26"'),
    shape('M306 250 C304 330 344 380 400 380 C456 380 496 330 494 250 Z', 'url(#drink)'),
    citrus(brush, 438, 288, 40),
    rectangle(336, 268, 48, 48, '#fff', 'rx="10" opacity="0.3" transform="rotate(-14 360 292)"'),
    rectangle(370, 318, 44, 44, '#fff', 'rx="10" opacity="0.24" transform="rotate(19 392 340)"'),
    ellipse(400, 250, 94, 12, light, 0.5),
    line('M318 176 a82 11 0 0 0 164 0 a82 11 0 0 0 -164 0', light, 2.5, 'opacity="0.8"'),
    line('M322 262 C322 310 336 340 354 356', '#fff', 7, 'opacity="0.4"'),
  ].join('');
}

function citrus(brush: Brush, x: number, y: number, r: number): string {
  // Colours are picked as a pair so that peel and flesh match.
  const [peel, flesh] = brush.pick([
    ['#f08a24', '#ffc56b'],
    ['#e9c02f', '#fff0a0'],
    ['#7fa83a', '#d8eaa0'],
  ]);
  // Four diameters 45 degrees apart make eight segments. Their reach of 0.74 r ends just inside
  // the flesh at 0.76 r.
  const cuts = brush.repeat(4, (index) => {
    const angle = (index * Math.PI) / 4;
    const [dx, dy] = [Math.cos(angle) * r * 0.74, Math.sin(angle) * r * 0.74].map(Math.round);
    return line(`M${x - dx} ${y - dy} L${x + dx} ${y + dy}`, '#fff', 2.5, 'opacity="0.75"');
  });
  return circle(x, y, r, peel) + circle(x, y, r * 0.84, '#fff8e4') + circle(x, y, r * 0.76, flesh) + cuts;
}
