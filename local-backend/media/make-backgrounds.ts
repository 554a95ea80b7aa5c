import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { chromiumPath } from '../../tools/chromium.ts';
import { Brush } from './brush.ts';
import { bar } from './evenings/bar.ts';
import { dance } from './evenings/dance.ts';
import { dinner } from './evenings/dinner.ts';
import { harbour } from './evenings/harbour.ts';
import { height, width } from './evenings/night.ts';
import { rooftop } from './evenings/rooftop.ts';
import { stage } from './evenings/stage.ts';
import { terrace } from './evenings/terrace.ts';
import { paints } from './pictures.ts';

/**
 * Makes the app's own full-screen pictures, 0.jpg to 6.jpg. It only has to run again when one should look different.
 * The text beside each scene decides its colours and details, as the key does for the demo pictures.
 */
const pictures: [scene: (brush: Brush) => string, key: string][] = [
  [harbour, 'harbour a'],
  [bar, 'bar g'],
  [terrace, 'terrace late'],
  [dance, 'dance tonight'],
  [rooftop, 'rooftop at night'],
  [dinner, 'dinner d'],
  [stage, 'stage live'],
];
const folder = join(import.meta.dirname, '../../src/assets/image/onboarding');

const browser = await chromium.launch({ executablePath: chromiumPath() });
const page = await browser.newPage({ viewport: { width, height } });
for (const [index, [scene, key]] of pictures.entries()) {
  const brush = new Brush(key);
  const drawing = `<svg width="${width}" height="${height}">${paints(brush)}${scene(brush)}</svg>`;
  await page.setContent(`<body style="margin:0">${drawing}</body>`);
  await page.screenshot({ path: join(folder, `${index}.jpg`), quality: 80 });
}
await browser.close();
