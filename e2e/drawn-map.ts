import type { Page } from 'playwright-core';

/** Waits until the map is drawn and has loaded its venues. */
export async function drawnMap(page: Page): Promise<void> {
  const overlay = page.locator('map-box .overlay');
  await overlay.waitFor();
  await overlay.waitFor({ state: 'detached', timeout: 30_000 });
}
