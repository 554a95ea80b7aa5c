/*
 * Checks in a browser what the app does when its own scripts or styles can't be loaded.
 * `loseScripts` blocks chosen scripts, and `deployVersion` changes the start page so that it names
 * another main script. Where the version stays the same, the app is expected to load the files
 * again or to report the failure; where it has changed, the app has to offer a reload. The routes
 * of both helpers stay active until `page.unrouteAll()`, which the tests call before they expect a
 * recovery or click the reload button.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { scriptOf } from './script-of.ts';

const app = useApp();

/** Lets the downloads of the scripts with these files fail. */
async function loseScripts(...files: string[]): Promise<void> {
  // The leading slash makes each entry comparable with a whole pathname, so a query after the
  // script's name doesn't matter.
  const lost = files.map((file) => `/${scriptOf(file)}`);
  await app.page.route(
    ({ pathname }) => lost.includes(pathname),
    (route) => route.abort(),
  );
}

/** Makes the server answer with the start page of a newer version. */
async function deployVersion(): Promise<void> {
  // Only the path `/` gets the changed page. An address such as `/tabs` still gets the server's
  // own answer, so a test can open the app in its old version and let it discover the new one.
  await app.page.route(
    ({ pathname }) => pathname === '/',
    async (route) => {
      // Starts from the server's real page and swaps one name, so everything else in it stays as
      // the app expects.
      const start = await (await route.fetch()).text();
      return route.fulfill({ contentType: 'text/html', body: start.replace('"main.js"', '"main-next.js"') });
    },
  );
}

test('starts after its main script was lost, once the server answers again', async () => {
  const { page } = app;
  // The pattern matches addresses that end in `/` or in `/main.js`. The page opened below ends in
  // `?from=mail`, so it loads, but without its main script.
  await page.route(/\/(main\.js)?$/, (route) => route.abort());
  // The wait starts before `goto`, so a failure during loading isn't missed. Once the request for
  // `/` has failed, the page has asked for the server in vain, and the block can be lifted.
  const probe = page.waitForEvent('requestfailed', (request) => new URL(request.url()).pathname === '/');
  await page.goto('/tabs/tabs/places?from=mail');
  await probe;
  await page.unrouteAll();
  await page.locator('place-card').first().waitFor();
  equal(new URL(page.url()).search, '?from=mail');
});

test('can be used while its styles are missing, and loads them again', async () => {
  const { page } = app;
  await page.route('**/styles.css', (route) => route.abort());
  await page.goto('/tabs');
  await page.getByRole('tab', { name: 'Places' }).click();
  await page.locator('place-card').first().waitFor();
  await page.unrouteAll();
  // `sheet` is null as long as the stylesheet hasn't loaded, and a length of 0 counts as false, so
  // this waits for actual rules.
  await page.waitForFunction(`document.querySelector('link[href="styles.css"]').sheet?.cssRules.length`);
});

test('opens the first page and signs the user in once the scripts for that can be loaded', async () => {
  const { page } = app;
  await loseScripts('account/profile/account.module.ts', 'auth/session.service.ts', 'core/utils/overlays.ts');
  // The app requests this script about 4 s after its start. By then, the first page has failed twice.
  const late = page.waitForRequest(`**/${scriptOf('core/utils/overlays.ts')}`);
  // Path, query and fragment are all part of the address, and it is compared twice: while the
  // first page is still missing, and after it has opened.
  const address = '/tabs/tabs/account?user=ann&from=mail#badges';
  await page.goto(address);
  await late;
  equal(page.url().endsWith(address), true, page.url());

  await page.unrouteAll();
  await page.getByRole('heading', { name: 'Ann Maree' }).waitFor();
  equal(page.url().endsWith(address), true, page.url());
});

test('offers a reload if a new version has replaced the script of the first page', async () => {
  const { page } = app;
  const address = '/place/venue-salt-ember?from=mail';
  await loseScripts('venue/entity/entity.module.ts');
  await deployVersion();
  await page.goto(address);
  const reload = page.getByRole('button', { name: 'Reload' });
  await reload.waitFor();
  // The block has to end before the click, or the reloaded page would lose the same script again.
  await page.unrouteAll();
  await reload.click();
  await page.getByRole('heading', { name: 'Salt & Ember', level: 1 }).waitFor();
  equal(page.url().endsWith(address), true, page.url());
});

test('offers a reload if a new version has replaced the script that shows modals and alerts', async () => {
  const { page } = app;
  // The replacement stores the question and returns undefined, which counts as a refusal, so no
  // reload interrupts the test. It has to be installed before the page's own scripts run.
  await page.addInitScript('confirm = (question) => void (globalThis.question = question)');
  await loseScripts('core/utils/overlays.ts');
  await page.goto('/tabs');
  await deployVersion();
  await app.openModal('message');
  await page.waitForFunction("globalThis.question?.endsWith('Reload the app to go on.')");
});

test('reports a script that fails to load in a browser, and offers a reload if a new version is deployed', async () => {
  const { page } = app;
  await page.goto('/tabs');
  // The toast has to be defined before the next line, because from then on every script request
  // gets a 404, and the message about the failure needs the toast.
  await page.waitForFunction("customElements.get('ion-toast')");
  await page.route('**/*.js', (route) => route.fulfill({ status: 404 }));
  await app.openModal('message');
  await page.getByText("This part of the app couldn't be loaded.").waitFor();

  // The scripts still get a 404 after this, as the new route only covers `/`. So the same attempt
  // as before now differs only in the version on the server.
  await deployVersion();
  await app.openModal('message');
  const reload = page.getByRole('button', { name: 'Reload' });
  await reload.waitFor();
  await page.unrouteAll();
  // Waiting for `load` starts together with the click, so the event can't fire before anyone
  // listens.
  await Promise.all([page.waitForEvent('load'), reload.click()]);
  await app.openModal('message');
  await page.locator('message textarea').waitFor();
});

test('offers a reload in Firefox, which never requests a lost script again', async () => {
  const { page } = app;
  const lost = ['notifications/chat/first-message/message.modal.ts', 'venue/entity/entity.module.ts'].map(scriptOf);
  // Other browsers don't run a script again that has thrown an error, so this one has the same effect.
  const body = "throw new TypeError('error loading dynamically imported module')";
  for (const name of lost)
    await page.route(`**/${name}`, (route) => route.fulfill({ contentType: 'text/javascript', body }));
  await page.goto('/tabs?user=ann');
  await app.openModal('message');
  const reload = page.getByRole('button', { name: 'Reload' });
  await reload.waitFor();
  await page.getByRole('button', { name: 'Cancel' }).click();
  // The first dialog has to be gone, or the next wait for the reload button would find the old one
  // instead of the one for the second script.
  await reload.waitFor({ state: 'detached' });
  // `void` discards the result, so `evaluate` returns at once instead of waiting until the link
  // has been opened.
  await page.evaluate("void openLink('com.app.zelk://place?id=venue-the-blue-room')");
  await reload.waitFor();
  await page.unrouteAll();
  await Promise.all([page.waitForEvent('load'), reload.click()]);
  await app.openModal('message');
  await page.locator('message textarea').waitFor();
});
