import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { startBuiltApp } from './built-app.ts';

// Takes screenshots of pages, in light and dark mode: node tools/look.ts /tabs "/tabs/tabs/account?user=ann"
const folder = join(import.meta.dirname, '../.tmp/look');
mkdirSync(folder, { recursive: true });

const app = await startBuiltApp();
for (const path of process.argv.slice(2)) {
  for (const colorScheme of ['light', 'dark'] as const) {
    const page = await app.newPhone({ colorScheme });
    page.on('console', (message) => message.type() === 'error' && console.error(path, message.text()));
    await page.goto(path, { waitUntil: 'networkidle' });
    // Waits until pages and pictures have faded in.
    await page.waitForTimeout(500);
    const file = join(folder, `${path.replace(/\W+/g, '-').replace(/^-/, '') || 'start'}-${colorScheme}.png`);
    await page.screenshot({ path: file });
    console.log(file);
    await page.context().close();
  }
}
await app.close();
