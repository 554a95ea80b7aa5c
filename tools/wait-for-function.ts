import { setTimeout as sleep } from 'node:timers/promises';
import type { Page } from 'playwright-core';

const patience = 20_000;

/**
 * Replaces a page's `waitForFunction`. Playwright's version runs a script inside the page, which the app's content
 * security policy forbids. This version evaluates the condition from outside the page. Errors don't end the wait: while
 * the app starts, the condition may use something that doesn't exist yet.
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
