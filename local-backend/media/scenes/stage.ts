/*
 * Shows a performer between the stage lighting and a dark audience. Beams and glow are painted
 * first, the floor then covers the beams' lower ends, and the crowd comes last so that it stands
 * in front. The performers are functions of one ink colour, which makes them interchangeable here
 * and lets the theatre scene borrow the singer.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, glow, line, rectangle, shape, width } from '../shapes.ts';

/** A musician on a lit stage, with the crowd in front. */
export function stage(brush: Brush): string {
  const { middle, near, light } = brush.palette;
  const beams = brush.repeat(6, (index) => {
    const x = 70 + index * 132;
    // The foot is chosen apart from the lamp, so beams may cross. With 80 on either side it stays
    // between x 60 and 740.
    const foot = brush.between(140, 660);
    // The opacity is built by putting a digit after "0.", so 4 becomes 0.4. The range must stay
    // within whole numbers from 0 to 9: a 10 would read as 0.10.
    return (
      shape(
        `M${x - 5} 40 L${foot - 80} 470 H${foot + 80} L${x + 5} 40 Z`,
        'url(#beam)',
        `opacity="0.${brush.between(3, 6)}"`,
      ) +
      glow(x, 42, 36) +
      circle(x, 42, 7, light)
    );
  });
  return [
    background(near),
    background('url(#stage)'),
    rectangle(0, 26, width, 12, near),
    beams,
    glow(400, 400, 300, 0.75),
    rectangle(0, 452, width, 150, middle),
    ellipse(400, 456, 330, 16, light, 0.3),
    brush.pick([singer, guitarist, pianist])(near),
    crowd(brush),
  ].join('');
}

/**
 * The feet end at y 456, just below the floor's edge at 452; a new performer should stand at the
 * same height.
 */
export function singer(ink: string): string {
  return [
    circle(400, 268, 23, ink),
    shape('M372 306 Q400 286 428 306 L434 380 L424 456 H406 L400 396 L394 456 H376 L366 380 Z', ink),
    line('M428 312 L452 336 L436 298', ink, 11, 'stroke-linejoin="round"'),
    line('M440 292 V454 M424 456 H456', ink, 4),
    circle(438, 284, 8, ink),
  ].join('');
}

export function guitarist(ink: string): string {
  return [
    circle(396, 266, 23, ink),
    shape('M368 304 Q396 284 424 304 L430 380 L440 456 H420 L398 396 L382 456 H362 L364 380 Z', ink),
    line('M424 310 L446 348 L414 366 M368 312 L350 346 L376 368', ink, 11, 'stroke-linejoin="round"'),
    `<g transform="rotate(-24 396 366)">${ellipse(376, 366, 32, 23, ink) + ellipse(408, 366, 22, 18, ink) + rectangle(420, 361, 94, 9, ink, 'rx="3"')}</g>`,
  ].join('');
}

export function pianist(ink: string): string {
  return [
    shape('M408 356 H566 Q576 356 574 344 Q560 300 500 306 Q470 308 462 340 H408 Z', ink),
    line('M424 360 V454 M552 360 V454', ink, 8),
    line('M478 306 L566 232 L574 340', ink, 5, 'stroke-linejoin="round"'),
    circle(346, 276, 22, ink),
    shape('M324 312 Q346 294 366 312 L372 392 H318 Z', ink),
    line('M362 322 L392 352 L416 350 M326 396 H380 L386 452', ink, 11, 'stroke-linejoin="round"'),
    line('M340 400 V454', ink, 8),
  ].join('');
}

function crowd(brush: Brush): string {
  const { near } = brush.palette;
  return brush.repeat(15, (index) => {
    const x = index * 57 + brush.between(-12, 12);
    // The shoulders reach y + 104, at least 624, so the figures run off the bottom edge even at
    // their highest.
    const y = brush.between(520, 552);
    const arms = brush.chance(0.3)
      ? line(`M${x - 24} ${y + 40} L${x - 32} ${y - 52} M${x + 24} ${y + 40} L${x + 30} ${y - 46}`, near, 12)
      : '';
    return circle(x, y, 23, near) + ellipse(x, y + 62, 42, 42, near) + arms;
  });
}
