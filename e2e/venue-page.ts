import type { Page } from 'playwright-core';

/** Scrolls through a venue's page until the element exists: each section is drawn when it comes into view. */
export async function scrollTo(page: Page, selector: string): Promise<void> {
  await page.waitForFunction(
    `document.querySelector('${selector}') || void document.querySelector('zelk-section .unseen')?.scrollIntoView()`,
  );
}
