/*
 * Each call picks a ground and ink pair, then one mark, and returns the background with that mark
 * drawn over it as one markup string.
 */
import type { Brush } from '../brush.ts';
import { background, circle, line, shape } from '../shapes.ts';

/** A simple logo on a plain background. */
export function logo(brush: Brush): string {
  const { near, middle, light, accent } = brush.palette;
  const [ground, ink] = brush.pick([
    [near, light],
    [light, near],
    [accent, light],
    [middle, light],
  ]);
  // On the accent ground a second shape in accent would vanish, so near takes its place there.
  const second = ground === accent ? near : accent;
  // The marks are functions, so just the picked one is drawn; a new mark is one more entry.
  const marks = [
    () => circle(352, 300, 92, ink) + circle(448, 300, 92, second, 0.85),
    () => circle(400, 262, 66, second) + line('M262 348 H538 M296 388 H504 M340 428 H460', ink, 16),
    () => shape('M400 156 C500 250 500 350 400 444 C300 350 300 250 400 156', ink) + line('M400 232 V470', second, 14),
    () =>
      line('M286 396 a114 114 0 0 1 228 0', ink, 24) +
      line('M332 396 a68 68 0 0 1 136 0', second, 24) +
      circle(400, 396, 20, ink),
    () =>
      shape('M290 190 H510 L400 330 Z', ink) +
      line('M400 320 V430 M346 434 H454', ink, 16) +
      circle(440, 206, 30, second),
    () => shape('M272 400 L360 240 L408 326 L444 268 L528 400 Z', ink) + circle(462, 212, 30, second),
  ];
  return background(ground) + brush.pick(marks)();
}
