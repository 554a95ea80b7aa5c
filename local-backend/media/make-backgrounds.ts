/*
 * Renders SVG scenes in a headless browser and saves them as JPEG files. Two tables connect a file
 * name with a scene and a seed, one table for upright pictures and one for wide ones. The
 * top-level code opens one browser, handles the tables in turn and closes the browser. `make`
 * reads `chosen` and `browser` from the module, so both must be set before its first call.
 */
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { chromiumPath } from '../../tools/chromium.ts';
import { Brush } from './brush.ts';
import { brighton } from './cities/brighton.ts';
import { bristol } from './cities/bristol.ts';
import { capeTown } from './cities/cape-town.ts';
import { dubai } from './cities/dubai.ts';
import { liverpool } from './cities/liverpool.ts';
import { london } from './cities/london.ts';
import { manchester } from './cities/manchester.ts';
import { signpost } from './cities/signpost.ts';
import * as wide from './cities/wide.ts';
import { bar } from './evenings/bar.ts';
import { dance } from './evenings/dance.ts';
import { dinner } from './evenings/dinner.ts';
import { harbour } from './evenings/harbour.ts';
import { longTable } from './evenings/long-table.ts';
import { neighbours } from './evenings/neighbours.ts';
import * as upright from './evenings/night.ts';
import { oddOne } from './evenings/odd-one.ts';
import { robots } from './evenings/robots.ts';
import { rooftop } from './evenings/rooftop.ts';
import { snapshot } from './evenings/snapshot.ts';
import { stage } from './evenings/stage.ts';
import { supper } from './evenings/supper.ts';
import { terrace } from './evenings/terrace.ts';
import { underWater } from './evenings/under-water.ts';
import { paints } from './pictures.ts';

/** For each file name, the function that draws the picture, and the seed for its random colours and details. */
type Pictures = Record<string, [scene: (brush: Brush) => string, key: string]>;

const fullScreen: Pictures = {
  'onboarding/0': [harbour, 'harbour a'],
  'onboarding/1': [bar, 'bar g'],
  'onboarding/2': [terrace, 'terrace late'],
  'onboarding/3': [dance, 'dance tonight'],
  'onboarding/4': [rooftop, 'rooftop at night'],
  'onboarding/5': [dinner, 'dinner d'],
  'onboarding/6': [stage, 'stage live'],
  'onboarding/7': [underWater, 'under water at night'],
  'categories/eyes': [snapshot, 'snapshot in the evening'],
  'categories/sensory': [supper, 'supper on friday'],
  'categories/best': [oddOne, 'odd one early'],
  'categories/tech': [robots, 'robots at dusk'],
  'categories/activities': [neighbours, 'neighbours after sunset'],
  'categories/lgbtq': [longTable, 'long table tonight'],
};
/**
 * The name is also the path below the image folder, without the extension. `signpost` appears
 * twice, and only the key makes the two pictures differ.
 */
const headers: Pictures = {
  'onboarding/00': [signpost, 'signpost on sunday'],
  'dark-profile': [signpost, 'signpost at dusk'],
  'city/London': [london, 'london on friday'],
  'city/Liverpool': [liverpool, 'liverpool at night'],
  'city/Brighton': [brighton, 'brighton'],
  'city/Bristol': [bristol, 'bristol late'],
  'city/Manchester': [manchester, 'manchester in the evening'],
  'city/Dubai': [dubai, 'dubai in the morning'],
  'city/CapeTown': [capeTown, 'cape town'],
};

/**
 * Creates the app's large pictures in `src/assets/image`, or only the given ones: `make-backgrounds.ts city/London`.
 * Run this script only to change a picture.
 */
const chosen = process.argv.slice(2);
const browser = await chromium.launch({ executablePath: chromiumPath() });
// The module itself is passed as the size, as `make` needs only its `width` and `height`. Both
// calls are awaited because the browser must stay open until the last screenshot is written.
await make(fullScreen, upright);
await make(headers, wide);
await browser.close();

async function make(pictures: Pictures, { width, height }: { width: number; height: number }): Promise<void> {
  // The viewport has the size of the drawing, so the screenshot contains the picture and nothing
  // else. The page is used again for the whole table.
  const page = await browser.newPage({ viewport: { width, height } });
  for (const [name, [scene, key]] of Object.entries(pictures)) {
    // Without arguments, everything is drawn. A name must match exactly, including capitals, and
    // an unknown name is skipped without a message.
    if (chosen.length && !chosen.includes(name)) continue;
    // A new brush for each picture keeps its random details independent of the pictures drawn
    // before it, so drawing a single one gives the same result as a full run.
    const brush = new Brush(key);
    const drawing = `<svg width="${width}" height="${height}">${paints(brush)}${scene(brush)}</svg>`;
    // Without `margin:0`, the browser's default body margin would shift the drawing and leave a
    // white edge.
    await page.setContent(`<body style="margin:0">${drawing}</body>`);
    // Playwright takes the JPEG format from the extension, and `quality` is valid only for such
    // formats. The path starts at this script's folder, so the working directory doesn't matter.
    await page.screenshot({ path: join(import.meta.dirname, `../../src/assets/image/${name}.jpg`), quality: 80 });
  }
}
