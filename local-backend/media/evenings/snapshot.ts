/*
 * Shows a terrace twice over: blurred and dimmed as the background, and sharp within a phone's
 * screen. Camera marks, a shutter button and floating hearts are laid on top.
 */
import type { Brush } from '../brush.ts';
import { circle, line, rectangle, shape } from '../shapes.ts';
import { height, width } from './night.ts';
import { terrace } from './terrace.ts';

/**
 * The screen's edges, 508 by 960. The phone's body, clip and button are measured from them, but
 * the focus marks and hearts are not.
 */
const [left, top, right, bottom] = [196, 330, 704, 1290];

/** A phone that takes a picture of a terrace. Only the part on its screen is sharp. */
export function snapshot(brush: Brush): string {
  const { near, light } = brush.palette;
  // Drawn once and reused, so the picture on the screen lines up exactly with the background.
  const view = terrace(brush);
  // The first sharp copy shows through wherever the blurred one is translucent. The clipped copy
  // must come after the dimming and the phone's body, or they would cover it.
  return [
    view,
    `<g filter="url(#soft)">${view}</g>`,
    rectangle(0, 0, width, height, near, 'opacity="0.45"'),
    rectangle(
      left - 18,
      top - 6,
      right - left + 36,
      bottom - top + 48,
      '#000',
      'rx="70" opacity="0.3" filter="url(#soft)"',
    ),
    rectangle(left - 16, top - 16, right - left + 32, bottom - top + 32, '#14121c', 'rx="66"'),
    `<clipPath id="screen"><rect x="${left}" y="${top}" width="${right - left}" height="${bottom - top}" rx="50"/></clipPath>`,
    `<g clip-path="url(#screen)">${view}${rectangle(left, bottom - 150, right - left, 150, '#000', 'opacity="0.35"')}</g>`,
    line(
      'M330 640 v-50 h50 M520 590 h50 v50 M570 820 v50 h-50 M380 870 h-50 v-50',
      '#fff',
      6,
      'stroke-linejoin="round"',
    ),
    `<circle cx="450" cy="${bottom - 75}" r="44" fill="none" stroke="#fff" stroke-width="7"/>`,
    circle(450, bottom - 75, 33, '#fff'),
    circle(450, top + 26, 9, '#14121c'),
    heart(742, 560, 1.5, light),
    heart(800, 430, 1, '#ff7a6b'),
    heart(752, 330, 0.7, light),
  ].join('');
}

/**
 * SVG applies the transforms from right to left, so the heart turns and grows around its own
 * origin before it moves to (x, y).
 */
function heart(x: number, y: number, scale: number, fill: string): string {
  return shape(
    'M0 30 C-40 4 -40 -26 -18 -26 Q-6 -26 0 -12 Q6 -26 18 -26 C40 -26 40 4 0 30 Z',
    fill,
    `transform="translate(${x} ${y}) scale(${scale}) rotate(12)"`,
  );
}
