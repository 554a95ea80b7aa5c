import { join } from 'node:path';
import { type BrowserContextOptions, type Page, chromium } from 'playwright-core';
import { type Backend, startBackend } from '../local-backend/backend.ts';
import { chromiumPath } from './chromium.ts';
import { clockOfPages } from './clock.ts';
import { serveFolder } from './serve-folder.ts';
import { waitFromOutside } from './wait-for-function.ts';

/** The phone that tests simulate by default: in Cape Town, with access to its location, and without animations. */
const phone: BrowserContextOptions = {
  reducedMotion: 'reduce',
  viewport: { width: 390, height: 844 },
  hasTouch: true,
  isMobile: true,
  geolocation: { latitude: -33.92, longitude: 18.42 },
  permissions: ['geolocation'],
};

export interface BuiltApp {
  backend: Backend;
  /**
   * Opens an empty page in a new browser context, which simulates a phone. `options` change the phone, for example to
   * dark mode or Afrikaans. The guides to some pages and the invitation to the mailing list don't appear.
   */
  newPhone(options?: BrowserContextOptions): Promise<Page>;
  close(): Promise<void>;
}

/** Serves the built app to a real browser, with a local backend of its own. Both servers listen on free ports. */
export async function startBuiltApp(): Promise<BuiltApp> {
  // Start the browser first: if it fails, no server is left running.
  const browser = await chromium.launch({ executablePath: chromiumPath() });
  const [site, backend] = await Promise.all([
    serveFolder(join(import.meta.dirname, '../.tmp/app')),
    startBackend({ port: 0, database: ':memory:', testSwitches: true }),
  ]);
  return {
    backend,
    async newPhone(options) {
      const context = await browser.newContext({ ...phone, baseURL: site.address, ...options });
      context.on('page', waitFromOutside);
      await context.addInitScript(clockOfPages);
      await context.addInitScript(`globalThis.LOCAL_BACKEND = ${JSON.stringify(backend.address)}`);
      await context.addInitScript(`if (self === top) {
        for (const shown of ['places-guide', 'events-guide', 'zelkfluencers-guide', 'shown-mailing'])
          localStorage['CapacitorStorage.' + shown + '-modal'] ??= 'true';
      }`);
      return context.newPage();
    },
    async close() {
      await browser.close();
      site.server.closeAllConnections();
      site.server.close();
      await backend.close();
    },
  };
}
