import { join } from 'node:path';
import { type BrowserContextOptions, type Page, chromium } from 'playwright-core';
import { type Backend, startBackend } from '../local-backend/backend.ts';
import { chromiumPath } from './chromium.ts';
import { clockOfPages } from './clock.ts';
import { serveFolder } from './serve-folder.ts';
import { waitFromOutside } from './wait-for-function.ts';

/** The phone's user is in Cape Town, has let the app know, and wants no movement: tests about movement ask for it. */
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
  /** A page on a new phone: in dark mode, in Afrikaans ... Its user has seen what pages show once. */
  newPhone(options?: BrowserContextOptions): Promise<Page>;
  close(): Promise<void>;
}

/** The built app in a real browser, with a local backend of its own; everything listens on free ports. */
export async function startBuiltApp(): Promise<BuiltApp> {
  // The browser comes first: if it can't start, nothing else may go on listening.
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
