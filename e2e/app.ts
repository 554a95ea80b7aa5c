import { after, afterEach, before, beforeEach } from 'node:test';
import type { BrowserContextOptions, Locator, Page, Response } from 'playwright-core';
import { type BuiltApp, startBuiltApp } from '../tools/built-app.ts';

/**
 * Gives every test of a file a new phone without stored data. Call it once, at the top of the file.
 *
 * Rules for the tests:
 * - Starting the app is slow, so check several things in one test.
 * - Wait for a change on the screen, never for a fixed time.
 * - To check that something doesn't happen, wait for a later event first.
 */
export function useApp() {
  let app: BuiltApp;
  let page: Page;
  let errors: string[];

  async function newPhone(options?: BrowserContextOptions): Promise<Page> {
    await page?.context().close();
    return (page = await secondPhone(options));
  }

  async function secondPhone(options?: BrowserContextOptions): Promise<Page> {
    const phone = await app.newPhone(options);
    phone.setDefaultTimeout(20_000);
    phone.on('pageerror', (error) => errors.push(error.message));
    phone.on('console', (message) => {
      if (message.text().includes('Content Security Policy')) errors.push(message.text());
    });
    return phone;
  }

  before(async () => {
    app = await startBuiltApp();
  });

  beforeEach(async () => {
    errors = [];
    await newPhone();
  });

  afterEach(async () => {
    for (const phone of page.context().browser()!.contexts()) await phone.close();
    // `errors` contains the app's exceptions, and violations of the start page's content security policy.
    if (errors.length) throw new Error(`The app failed: ${errors.join('\n')}`);
  });

  after(() => app?.close());

  return {
    get page() {
      return page;
    },
    get backend() {
      return app.backend;
    },
    /** Replaces the test's phone by a new one. */
    newPhone,
    /** Returns a second phone with its own storage, such as a friend's. The test's first phone stays open. */
    secondPhone,
    /**
     * Opens a modal directly, without the screen that leads to it. The page's `globalThis.answer` receives the modal's
     * result.
     */
    async openModal(selector: string, properties: object = {}, cssClass?: string): Promise<void> {
      await page.locator('ion-content:visible').first().waitFor();
      await page.waitForFunction('globalThis.utils');
      const inputs = JSON.stringify(cssClass ? [selector, properties, cssClass] : [selector, properties]);
      await page.evaluate(`void utils.openModal(...${inputs}).then((answer) => (globalThis.answer = answer))`);
    },
    /** Signs a demo user in through the sign-up sheet, which must be open. */
    async signIn(user: string): Promise<void> {
      const sheet = page.locator('app-signup');
      const button = (name: string) => sheet.getByRole('button', { name, exact: true });
      await button('Login').click();
      await button('Login with Email').click();
      await sheet.getByLabel('Email', { exact: true }).fill(`${user}@example.com`);
      await sheet.getByLabel('Password', { exact: true }).fill('zelk-demo');
      await button('Login').click();
    },
    /** Signs in on the welcome page with a phone number and the code sent to it. */
    async signInByPhone(number: string): Promise<void> {
      await page.goto('/welcome');
      await page.getByRole('textbox', { name: 'Phone' }).fill(number);
      await page.getByRole('textbox', { name: 'Phone' }).press('Enter');
      await page.getByRole('textbox', { name: 'Input 1 of 4' }).waitFor();
      await page.waitForFunction(`document.activeElement.closest('ion-input-otp')`);
      await page.keyboard.type('2468');
    },
    /** Waits until the phone's status bar has white text, as above a dark picture, or black text. */
    async clockIs(colour: 'white' | 'black'): Promise<void> {
      const style = colour === 'white' ? 'DARK' : 'LIGHT';
      await page.waitForFunction(
        `globalThis.phoneCalls?.findLast(({ args }) => args[0]?.bar === 'StatusBar')?.args[0].style === '${style}'`,
      );
    },
    /**
     * Taps "Try Again", unless the app's automatic retry is faster. Returns once `lost`, the element that was missing,
     * is visible.
     */
    async tryAgain(lost: Locator): Promise<void> {
      await Promise.race([page.getByRole('button', { name: 'Try Again', exact: true }).tap(), lost.waitFor()]);
      await lost.waitFor();
    },
    /** Changes the city, as if the user had chosen it from the list. */
    async chooseCity(name: string): Promise<void> {
      await page.waitForFunction(`globalThis.store?.getList('cities')`);
      await page.evaluate(`{
        const city = store.getList('cities').items.find(({ title }) => title === '${name}');
        for (const slot of ['city', 'lastMainCitySelected']) store.setObject(slot, city, true);
      }`);
    },
    /** Resolves to the next response to a backend operation. Call it before the action that sends the request. */
    answerTo(operation: string, phone = page): Promise<Response> {
      return phone.waitForResponse((answer) => !!answer.request().postData()?.includes(`${operation}(`));
    },
    /** The number of calls of a backend operation since the start of this test file. */
    async callsOf(operation: string): Promise<number> {
      const calls = await fetch(`${app.backend.address}/test/calls`);
      return ((await calls.json()) as Record<string, number>)[operation] ?? 0;
    },
    /** Delays all requests for a backend operation until the returned function is called. */
    async holdBack(operation: string): Promise<() => void> {
      const { promise, resolve } = Promise.withResolvers<void>();
      await page.route('**/graphql', async (route) => {
        if (route.request().postData()?.includes(`${operation}(`)) await promise;
        await route.fallback();
      });
      return resolve;
    },
    /** Makes the app start offline on the next page load. Call the returned function to restore the connection. */
    async startOffline(): Promise<() => Promise<void>> {
      await page.addInitScript(`{
        globalThis.connected = false;
        Object.defineProperty(navigator, 'onLine', { get: () => connected });
      }`);
      await page.route('**/graphql', (route) => route.abort());
      return async () => {
        await page.unrouteAll();
        await page.evaluate(`connected = true; dispatchEvent(new Event('online'))`);
      };
    },
    /**
     * Disturbs the next call of a backend operation. `error`: the backend refuses it. `late`: the response is delayed
     * by `milliseconds`. `drop`: the request is lost. `lost`: the backend executes it, but the response is lost.
     */
    async troubleNext(
      operation: string,
      trouble: { answer: 'error' | 'late' | 'drop' | 'lost'; milliseconds?: number },
    ) {
      const body = JSON.stringify({ operation, ...trouble });
      await fetch(`${app.backend.address}/test/next`, { method: 'POST', body });
    },
    /**
     * Makes all calls of a backend operation fail until `page.unrouteAll()`. `troubleNext` disturbs only one call, and
     * the app may retry at once and get its data.
     */
    async loseAll(operation: string): Promise<void> {
      await page.route('**/graphql', (route) => {
        const isLost = route.request().postData()?.includes(`${operation}(`);
        return isLost ? route.abort() : route.fallback();
      });
    },
  };
}
