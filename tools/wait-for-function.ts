import { setTimeout as sleep } from 'node:timers/promises';
import type { Page } from 'playwright-core';

const patience = 20_000;

/**
 * Playwright's own `waitForFunction` compiles its text in the page at each look, which the app's policy lets nobody do.
 * This one looks from outside.
 */
export function waitFromOutside(page: Page): void {
  const waitForFunction = async (condition: string, arg?: unknown, { polling = 30 } = {}) => {
    for (const end = performance.now() + patience; performance.now() < end; await sleep(polling)) {
      const found = await page.evaluateHandle(condition, arg).catch((error: Error) => {
        if (!/context was destroyed|navigat/.test(error.message)) throw error;
      });
      if (await found?.evaluate((value) => !!value).catch(() => false)) return found;
    }
    throw new Error(`Waited in vain for ${condition}`);
  };
  page.waitForFunction = waitForFunction as Page['waitForFunction'];
}
