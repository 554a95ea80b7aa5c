import { setTimeout as sleep } from 'node:timers/promises';
import type { Page } from 'playwright-core';

const patience = 20_000;

/**
 * Playwright's own `waitForFunction` compiles its text in the page at each look, which the app's policy lets nobody do.
 * This one looks from outside. While the app is still starting, what the text asks for may not be there yet.
 */
export function waitFromOutside(page: Page): void {
  const waitForFunction = async (condition: string, arg?: unknown, { polling = 30 } = {}) => {
    let failure: unknown;
    for (const end = performance.now() + patience; performance.now() < end; await sleep(polling)) {
      failure = undefined;
      const found = await page.evaluateHandle(condition, arg).catch((error: unknown) => {
        if (page.isClosed()) throw error;
        failure = error;
      });
      if (await found?.evaluate((value) => !!value).catch(() => false)) return found;
    }
    throw new Error(`Waited in vain for ${condition}`, { cause: failure });
  };
  page.waitForFunction = waitForFunction as Page['waitForFunction'];
}
