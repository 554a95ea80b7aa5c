/*
 * Checks which language the app's texts appear in, both at the start and after a choice on the
 * language page. To make loading fail, the tests abort the requests for the i18n files, wait for
 * what the app shows instead, then lift the block and let the app or the user try again. Tests
 * that depend on the phone's locale open their own page with app.newPhone, while the others use
 * the shared app.page.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

for (const { locale, title } of [
  { locale: 'en-GB', title: 'Popular searches' },
  { locale: 'af-ZA', title: 'Gewilde soektogte' },
]) {
  test(`shows translated texts and no text keys on a phone set to ${locale}`, async () => {
    const page = await app.newPhone({ locale });
    await page.goto('/tabs');
    await page.getByRole('heading', { name: title }).waitFor();
    // Finds text such as TABS.title: a capital, at least one more capital, underscore or hyphen,
    // then one or more parts after dots. With the g flag, match returns null if it finds nothing,
    // and otherwise the list of keys, which a failed comparison then prints.
    const keys = (await page.locator('body').innerText()).match(/[A-Z][A-Z_-]+(\.[\w-]+)+/g);
    deepEqual(keys, null);
    equal(await page.locator('html').getAttribute('lang'), locale.slice(0, 2));
  });
}

for (const { locale, title } of [
  { locale: 'en-GB', title: 'Popular searches' },
  { locale: 'af-ZA', title: 'Gewilde soektogte' },
]) {
  test(`starts in English on a phone set to ${locale} if loading its texts fails, then retries`, async () => {
    const page = await app.newPhone({ locale });
    await page.route('**/i18n/*.json', (route) => route.abort());
    await page.goto('/tabs');
    await page.getByRole('heading', { name: 'Popular searches' }).waitFor();
    // The block has to be lifted before the online event, because that event starts the retry,
    // which would otherwise be aborted too.
    await page.unrouteAll();
    await page.evaluate(`dispatchEvent(new Event('online'))`);
    await page.getByRole('heading', { name: title }).waitFor();
  });
}

test('keeps the previous language if the texts of the chosen one fail to load', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/language');
  await page.getByRole('radio', { name: 'English', checked: true }).waitFor();
  await page.route('**/i18n/af.json', (route) => route.abort());
  await page.getByText('Afrikaans').tap();
  await page.getByText("This part of the app couldn't be loaded.").waitFor();
  // The tap on Afrikaans has failed, so the selection must be back on English, in line with the
  // texts on the screen.
  await page.getByRole('radio', { name: 'English', checked: true }).waitFor();
  await page.unrouteAll();
  await page.getByText('Afrikaans').tap();
  await page.getByText("Kies 'n taal").first().waitFor();
});

test('applies a chosen language to all tabs at once, and keeps it after a restart and a sign-out', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/language');
  // Shows the Events tab in English before the language changes, so that the later look at it
  // proves that an already opened tab is translated too.
  await page.getByRole('tab', { name: 'Events' }).tap();
  await page.getByText('km away').first().waitFor();
  await page.getByRole('tab', { name: 'Profile' }).tap();
  await page.getByText('Afrikaans').tap();
  await page.getByText("Kies 'n taal").first().waitFor();
  await page.getByRole('button', { name: 'terug' }).tap();
  await page.waitForURL('**/tabs/tabs/account');
  // Picks the fourth tab by its position, since its name is no longer the English one.
  await page.getByRole('tab').nth(3).tap();
  await page.getByText('km weg').first().waitFor();

  await page.goto('/tabs/tabs/account/settings-list?user=ann');
  await page.getByRole('button', { name: 'Meld af' }).tap();
  await page.waitForURL('**/welcome');
  await page.goto('/tabs/tabs/account/language');
  await page.getByText("Kies 'n taal").first().waitFor();
  equal(await page.getByRole('radio', { checked: true }).getAttribute('value'), 'af');
});
