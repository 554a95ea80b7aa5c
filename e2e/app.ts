import { join } from 'node:path';
import { after, before, beforeEach, afterEach } from 'node:test';
import { type Browser, type BrowserContextOptions, type Page, chromium } from 'playwright-core';
import { type Backend, startBackend } from '../local-backend/backend.ts';
import { chromiumPath } from '../tools/chromium.ts';
import { serveFolder } from '../tools/serve-folder.ts';

const phone: BrowserContextOptions = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true };

/**
 * The built app in a real browser, with a local backend of its own. Call it once at the top of a test file;
 * every test gets a new, empty phone.
 */
export function useApp() {
  let browser: Browser;
  let backend: Backend;
  let site: Awaited<ReturnType<typeof serveFolder>>;
  let page: Page;
  const errors: string[] = [];

  before(async () => {
    backend = await startBackend({ port: 0, database: ':memory:', testSwitches: true });
    site = await serveFolder(join(import.meta.dirname, '../.tmp/app'));
    browser = await chromium.launch({ executablePath: chromiumPath() });
  });

  after(async () => {
    await browser?.close();
    site?.server.closeAllConnections();
    site?.server.close();
    await backend?.close();
  });

  async function newPhone(options: BrowserContextOptions = {}): Promise<Page> {
    await page?.context().close();
    const context = await browser.newContext({ ...phone, baseURL: site.address, ...options });
    await context.addInitScript(`globalThis.LOCAL_BACKEND = ${JSON.stringify(backend.address)}`);
    page = await context.newPage();
    page.setDefaultTimeout(10_000);
    page.on('pageerror', (error) => errors.push(error.message));
    return page;
  }

  beforeEach(async () => {
    errors.length = 0;
    await newPhone();
  });

  afterEach(async () => {
    await page.context().close();
    if (errors.length) throw new Error(`The app failed: ${errors.join('\n')}`);
  });

  return {
    get page() {
      return page;
    },
    get backend() {
      return backend;
    },
    /** Takes another phone for the rest of the test: in dark mode, in Afrikaans ... */
    newPhone,
  };
}
