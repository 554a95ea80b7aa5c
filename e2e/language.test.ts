import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

for (const { locale, title } of [
  { locale: 'en-GB', title: 'Popular searches' },
  { locale: 'af-ZA', title: 'Gewilde soektogte' },
]) {
  test(`a phone set to ${locale} shows its texts and no key of a text`, async () => {
    const page = await app.newPhone({ locale });
    await page.goto('/tabs');
    await page.getByRole('heading', { name: title }).waitFor();
    const keys = (await page.locator('body').innerText()).match(/[A-Z][A-Z_-]+(\.[\w-]+)+/g);
    deepEqual(keys, null);
    equal(await page.locator('html').getAttribute('lang'), locale.slice(0, 2));
  });
}

for (const { locale, title } of [
  { locale: 'en-GB', title: 'Popular searches' },
  { locale: 'af-ZA', title: 'Gewilde soektogte' },
]) {
  test(`a phone set to ${locale} starts in the English that the app carries when its texts get lost, until they can be had`, async () => {
    const page = await app.newPhone({ locale });
    await page.route('**/i18n/*.json', (route) => route.abort());
    await page.goto('/tabs');
    await page.getByRole('heading', { name: 'Popular searches' }).waitFor();
    await page.unrouteAll();
    await page.evaluate(`dispatchEvent(new Event('online'))`);
    await page.getByRole('heading', { name: title }).waitFor();
  });
}

test('a language whose texts can’t be fetched leaves the former one, until there is a connection', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/language');
  await page.getByRole('radio', { name: 'English', checked: true }).waitFor();
  await page.route('**/i18n/af.json', (route) => route.abort());
  await page.getByText('Afrikaans').tap();
  await page.getByText("This part of the app couldn't be loaded.").waitFor();
  await page.getByRole('radio', { name: 'English', checked: true }).waitFor();
  await page.unrouteAll();
  await page.getByText('Afrikaans').tap();
  await page.getByText("Kies 'n taal").first().waitFor();
});

test('a chosen language changes the texts of all tabs at once, and stays after a restart and a sign-out', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/language');
  await page.getByRole('tab', { name: 'Events' }).tap();
  await page.getByText('km away').first().waitFor();
  await page.getByRole('tab', { name: 'Profile' }).tap();
  await page.getByText('Afrikaans').tap();
  await page.getByText("Kies 'n taal").first().waitFor();
  await page.getByRole('button', { name: 'terug' }).tap();
  await page.waitForURL('**/tabs/tabs/account');
  await page.getByRole('tab').nth(3).tap();
  await page.getByText('km weg').first().waitFor();

  await page.goto('/tabs/tabs/account/settings-list?user=ann');
  await page.getByRole('button', { name: 'Meld af' }).tap();
  await page.waitForURL('**/welcome');
  await page.goto('/tabs/tabs/account/language');
  await page.getByText("Kies 'n taal").first().waitFor();
  equal(await page.getByRole('radio', { checked: true }).getAttribute('value'), 'af');
});
