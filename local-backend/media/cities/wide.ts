import type { Brush } from '../brush.ts';
import { reflections } from '../evenings/night.ts';
import { circle, glow, rectangle } from '../shapes.ts';

/**
 * Wide pictures of a city. On the profile page, the user's photo and name cover the centre, so the landmarks are on the
 * left and right. Cards show only the part between y = 195 and y = 445.
 */
export const width = 900;
export const height = 640;

/** The sky down to the horizon, with a low sun or moon. */
export function lowSun({ palette }: Brush, horizon: number, x: number, y: number): string {
  return rectangle(0, 0, width, horizon, 'url(#sky)') + glow(x, y, 340, 0.75) + circle(x, y, 32, palette.light, 0.95);
}

/** Water down to the lower edge, with a reflection of the shore. */
export function river(brush: Brush, top: number, shore: string): string {
  return [
    rectangle(0, top, width, height - top, brush.palette.far),
    `<clipPath id="river">${rectangle(0, top, width, height - top, '')}</clipPath>`,
    `<g clip-path="url(#river)" opacity="0.28"><g transform="translate(0 ${2 * top}) scale(1 -1)">${shore}</g></g>`,
    rectangle(0, top, width, height - top, 'url(#deep)'),
    reflections(brush, top + 6, 30),
  ].join('');
}

/** Rows of windows, some of them lit. */
export function windows(
  brush: Brush,
  [left, top, right, bottom]: [number, number, number, number],
  [w, h]: [number, number],
  lit = 0.6,
  more = 'rx="1"',
): string {
  const [columns, rows] = [Math.floor((right - left) / (w * 2)), Math.floor((bottom - top) / (h * 1.7))];
  const [stepX, stepY] = [(right - left) / columns, (bottom - top) / rows];
  return brush.repeat(columns * rows, (index) => {
    const [x, y] = [left + ((index % columns) + 0.5) * stepX - w / 2, top + Math.floor(index / columns) * stepY];
    const isLit = brush.chance(lit);
    return rectangle(
      x,
      y,
      w,
      h,
      isLit ? brush.palette.light : brush.palette.near,
      `${more} opacity="${isLit ? 0.85 : 0.35}"`,
    );
  });
}
