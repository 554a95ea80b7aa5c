import { after, afterEach, before, beforeEach } from 'node:test';
import type { BrowserContextOptions, Locator, Page, Response } from 'playwright-core';
import { type BuiltApp, startBuiltApp } from '../tools/built-app.ts';

/**
 * Gives every test of a file a new, empty phone; call it once at the top. An error inside the app fails the test,
 * and so does what the start page's policy doesn't let it load.
 *
 * What takes time is a start of the app. So a test does all that can be done from there, and waits for what
 * happens next, never for a while: that nothing comes is shown by something that happens later.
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
    /** Takes another phone for the rest of the test. */
    newPhone,
    /** Takes one more phone, beside that of the test. */
    secondPhone,
    /** Opens a modal as a screen that is still to be built will do; its answer comes as `globalThis.answer`. */
    async openModal(selector: string, properties: object = {}, cssClass?: string): Promise<void> {
      await page.locator('ion-content:visible').first().waitFor();
      await page.waitForFunction('globalThis.utils');
      const inputs = JSON.stringify(cssClass ? [selector, properties, cssClass] : [selector, properties]);
      await page.evaluate(`void utils.openModal(...${inputs}).then((answer) => (globalThis.answer = answer))`);
    },
    /** Signs a demo user in, in the sheet that a guest is shown. */
    async signIn(user: string): Promise<void> {
      const sheet = page.locator('app-signup');
      const button = (name: string) => sheet.getByRole('button', { name, exact: true });
      await button('Login').click();
      await button('Login with Email').click();
      await sheet.getByLabel('Email', { exact: true }).fill(`${user}@example.com`);
      await sheet.getByLabel('Password', { exact: true }).fill('zelk-demo');
      await button('Login').click();
    },
    /** Signs in at the welcome page, with the code that comes to the phone. */
    async signInByPhone(number: string): Promise<void> {
      await page.goto('/welcome');
      await page.getByRole('textbox', { name: 'Phone' }).fill(number);
      await page.getByRole('textbox', { name: 'Phone' }).press('Enter');
      await page.getByRole('textbox', { name: 'Input 1 of 4' }).waitFor();
      await page.waitForFunction(`document.activeElement.closest('ion-input-otp')`);
      await page.keyboard.type('2468');
    },
    /** Waits until the phone shows its clock in white, as on a dark picture, or in black. */
    async clockIs(colour: 'white' | 'black'): Promise<void> {
      const style = colour === 'white' ? 'DARK' : 'LIGHT';
      await page.waitForFunction(
        `globalThis.phoneCalls?.findLast(({ args }) => args[0]?.bar === 'StatusBar')?.args[0].style === '${style}'`,
      );
    },
    /** Taps "Try Again" for what got lost, unless that comes first: the app asks again by itself, too. */
    async tryAgain(lost: Locator): Promise<void> {
      await Promise.race([page.getByRole('button', { name: 'Try Again', exact: true }).tap(), lost.waitFor()]);
      await lost.waitFor();
    },
    /** Shows another city, as if it had been chosen. */
    async chooseCity(name: string): Promise<void> {
      await page.waitForFunction(`globalThis.store?.getList('cities')`);
      await page.evaluate(`{
        const city = store.getList('cities').items.find(({ title }) => title === '${name}');
        for (const slot of ['city', 'lastMainCitySelected']) store.setObject(slot, city, true);
      }`);
    },
    /** The next answer of a backend operation. To be asked for before what leads to it. */
    answerTo(operation: string, phone = page): Promise<Response> {
      return phone.waitForResponse((answer) => !!answer.request().postData()?.includes(`${operation}(`));
    },
    /** How often the app has called a backend operation. */
    async callsOf(operation: string): Promise<number> {
      const calls = await fetch(`${app.backend.address}/test/calls`);
      return ((await calls.json()) as Record<string, number>)[operation] ?? 0;
    },
    /** Keeps the answers of a backend operation back until the function that comes back is called. */
    async holdBack(operation: string): Promise<() => void> {
      const { promise, resolve } = Promise.withResolvers<void>();
      await page.route('**/graphql', async (route) => {
        if (route.request().postData()?.includes(`${operation}(`)) await promise;
        await route.fallback();
      });
      return resolve;
    },
    /** Lets the app start without a connection; gives back how to connect it. */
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
    /** Makes the next call of a backend operation fail, come late or get lost. */
    async troubleNext(
      operation: string,
      trouble: { answer: 'error' | 'late' | 'drop' | 'lost'; milliseconds?: number },
    ) {
      const body = JSON.stringify({ operation, ...trouble });
      await fetch(`${app.backend.address}/test/next`, { method: 'POST', body });
    },
    /** Loses all calls of a backend operation until `page.unrouteAll()`. After one lost call the app may try at once. */
    async loseAll(operation: string): Promise<void> {
      await page.route('**/graphql', (route) => {
        const isLost = route.request().postData()?.includes(`${operation}(`);
        return isLost ? route.abort() : route.fallback();
      });
    },
  };
}
