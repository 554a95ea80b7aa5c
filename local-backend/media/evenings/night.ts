import type { Brush } from '../brush.ts';
import { circle, ellipse, glow, line, rectangle, shape } from '../shapes.ts';

/** Upright pictures; what matters stands in the middle, since a wide screen shows only that. */
export const width = 900;
export const height = 1600;

/** The sky down to the horizon, where it is still light. */
export function nightSky(brush: Brush, horizon: number): string {
  const { light } = brush.palette;
  const stars = brush.repeat(90, () =>
    circle(brush.between(0, width), brush.between(0, 620), brush.between(8, 22) / 10, light, brush.between(2, 7) / 10),
  );
  return rectangle(0, 0, width, height, 'url(#sky)', `transform="scale(1 ${horizon / height})"`) + stars;
}

/** Lights that stand too far behind to be sharp. */
export function blurredLights(brush: Brush, count: number, top: number, bottom: number): string {
  const { light, accent } = brush.palette;
  return brush.repeat(count, () => {
    const [x, y, r] = [brush.between(0, width), brush.between(top, bottom), brush.between(14, 52)];
    const fill = brush.pick([light, accent, accent]);
    return circle(x, y, r, fill, 0.1) + circle(x, y, r * 0.86, fill, brush.between(8, 22) / 100);
  });
}

/** What shines on the far side of the water, drawn out by the waves. */
export function reflections(brush: Brush, top: number, count: number): string {
  const { light, accent } = brush.palette;
  return brush.repeat(count, () => {
    const [x, waves, fill] = [brush.between(0, width), brush.between(8, 26), brush.pick([light, light, accent])];
    return brush.repeat(waves, (wave) => {
      const w = brush.between(10, 30 + wave * 1.6);
      const fade = 0.5 * (1 - wave / waves);
      return rectangle(
        x - w / 2 + brush.between(-6, 6),
        top + wave * (9 + wave / 3),
        w,
        3.5,
        fill,
        `rx="2" opacity="${fade.toFixed(2)}"`,
      );
    });
  });
}

/** A string of lights between two points. */
export function lightString(brush: Brush, from: number, to: number, sag: number, bulb: number): string {
  const { near, light } = brush.palette;
  const count = Math.round(110 / bulb);
  const bulbs = brush.repeat(count, (index) => {
    const t = (index + 0.5) / count;
    const y = from * (1 - t) + to * t + 4 * sag * t * (1 - t) + bulb * 1.6;
    return glow(width * t, y, bulb * 6, 0.8) + circle(width * t, y, bulb, light);
  });
  return line(`M0 ${from} Q${width / 2} ${(from + to) / 2 + 2 * sag} ${width} ${to}`, near, bulb / 3) + bulbs;
}

/** People seen from behind, shoulder to shoulder; their heads stand at `y`. */
export function crowd(brush: Brush, y: number, size: number, ink: string, rim: string): string {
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
  const arm = (side: number) => {
    const [elbow, hand] = [side * brush.between(20, 25), side * brush.between(12, 24)].map((reach) => reach / 10);
    return `M${side * 1.7} 2.6 L${elbow} 0.5 L${hand} -${brush.between(15, 26) / 10}`;
  };
  const arms = brush.pick(['', '', '', arm(1), arm(-1), arm(1) + arm(-1)]);
  const body = 'M-0.4 0.5 H0.4 V1.35 C1.5 1.55 2.1 1.8 2.2 3.4 V14 H-2.2 V3.4 C-2.1 1.8 -1.5 1.55 -0.4 1.35 Z';
  const figure =
    ellipse(0, 0, 0.86, 1.04, 'inherit') +
    shape(hair + body, 'inherit') +
    line(arms, 'inherit', 0.55, 'stroke-linejoin="round"');
  const layer = (colour: string, more: string) =>
    `<g fill="${colour}" stroke="${colour}" stroke-width="0" ${more}>${figure}</g>`;
  return `<g transform="translate(${x} ${y}) scale(${size})">${layer(rim, 'opacity="0.5" transform="translate(0 -0.09) scale(0.96 1)"')}${layer(ink, '')}</g>`;
}

/** A drawing of the smaller pictures, larger, with its point (x, y) at another place. */
export function place(drawing: string, [x, y]: [number, number], at: [number, number], scale: number): string {
  return `<g transform="translate(${at[0] - x * scale} ${at[1] - y * scale}) scale(${scale})">${drawing}</g>`;
}
