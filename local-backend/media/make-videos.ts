import { execFileSync } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { chromiumPath } from '../../tools/chromium.ts';
import { Chance } from '../chance.ts';
import { drawPicture } from './pictures.ts';
import { glow } from './shapes.ts';

/**
 * Creates the clips in `videos` from demo pictures, with a slow camera movement and pulsing lights. Each clip can be
 * played in a loop. Run this script only to change a clip. It requires ffmpeg.
 */
const clips: Record<string, string> = {
  evening: 'terrace at night.jpg',
  harbour: 'mountain after sunset.jpg',
};
const [width, height, frames, framesPerSecond] = [800, 600, 144, 24];

const browser = await chromium.launch({ executablePath: chromiumPath() });
const page = await browser.newPage({ viewport: { width, height } });
for (const [name, picture] of Object.entries(clips)) {
  const folder = mkdtempSync(join(tmpdir(), name));
  for (let frame = 0; frame < frames; frame++) {
    await page.setContent(`<body style="margin:0">${drawFrame(picture, frame / frames)}</body>`);
    await page.screenshot({ path: join(folder, `${frame}.png`) });
  }
  const output = join(import.meta.dirname, 'videos', name);
  const input = ['-y', '-loglevel', 'error', '-framerate', `${framesPerSecond}`, '-i', join(folder, '%d.png')];
  execFileSync('ffmpeg', [...input, '-c:v', 'libvpx-vp9', '-crf', '44', '-b:v', '0', `${output}.webm`]);
  const playsEverywhere = ['-pix_fmt', 'yuv420p', '-movflags', '+faststart'];
  execFileSync('ffmpeg', [...input, '-c:v', 'libx264', '-crf', '28', ...playsEverywhere, `${output}.mp4`]);
  rmSync(folder, { recursive: true });
}
await browser.close();

/** Draws one frame of a clip. `moment` is 0 at the clip's start and 1 at its end. */
function drawFrame(picture: string, moment: number): string {
  const wave = (shift = 0) => Math.sin((moment + shift) * 2 * Math.PI);
  const zoom = 1.1 + 0.05 * wave();
  const [w, h] = [width / zoom, height / zoom];
  const viewBox = `${(width - w) / 2 + 18 * wave(0.25)} ${(height - h) / 2} ${w} ${h}`;
  const choose = new Chance(picture);
  const lights = Array.from({ length: 14 }, () => {
    const [x, y, r, shift] = [
      choose.between(0, 800),
      choose.between(40, 560),
      choose.between(20, 60),
      choose.between(0, 9) / 10,
    ];
    return glow(x + 30 * wave(shift), y + 12 * wave(shift + 0.25), r, 0.3 + 0.25 * wave(shift));
  });
  return drawPicture(picture, width)!
    .replace(/viewBox="[^"]+"/, `viewBox="${viewBox}"`)
    .replace('</svg>', `${lights.join('')}</svg>`);
}
