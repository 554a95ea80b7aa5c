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
