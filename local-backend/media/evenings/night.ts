import type { Brush } from '../brush.ts';
import { circle, glow, line, rectangle } from '../shapes.ts';

/**
 * The size of upright pictures. Their important part is in the middle, since wide screens cut off the top and bottom.
 */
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

/** Blurred lights in the background. */
export function blurredLights(brush: Brush, count: number, top: number, bottom: number): string {
  const { light, accent } = brush.palette;
  return brush.repeat(count, () => {
    const [x, y, r] = [brush.between(0, width), brush.between(top, bottom), brush.between(14, 52)];
    const fill = brush.pick([light, accent, accent]);
    return circle(x, y, r, fill, 0.1) + circle(x, y, r * 0.86, fill, brush.between(8, 22) / 100);
  });
}

/** Reflections of distant lights on the water. */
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

/** Scales a drawing and moves its point (x, y) to `at`. */
export function place(drawing: string, [x, y]: [number, number], at: [number, number], scale: number): string {
  return `<g transform="translate(${at[0] - x * scale} ${at[1] - y * scale}) scale(${scale})">${drawing}</g>`;
}
