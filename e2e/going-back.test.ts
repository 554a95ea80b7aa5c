import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

for (const { where, query, goBack } of [
  { where: 'a browser', query: '', goBack: 'history.back()' },
  { where: 'an Android phone', query: '?device=android', goBack: `document.dispatchEvent(new Event('backbutton'))` },
]) {
  test(`in ${where}, the way back first closes what lies on the page, and waits for a question`, async () => {
    const { page } = app;
    const venue = page.locator('entity');
    const modal = page.locator('ion-modal');
    await page.goto(`/tabs/tabs/places${query}`);
    await page.locator('place-card').first().click();
    await venue.locator('.top-row').getByRole('button', { name: 'Options' }).click();
    await modal.getByText('Report').waitFor();
    await page.waitForTimeout(500);
    await page.evaluate(goBack);
    await modal.waitFor({ state: 'detached' });

    await page.evaluate(`void utils.showAlert('Question', '')`);
    const answer = page.locator('ion-alert button');
    await answer.waitFor();
    await page.evaluate(goBack);
    await page.waitForTimeout(500);
    equal(await venue.count(), 1);

    await answer.click();
    await answer.waitFor({ state: 'detached' });
    await page.evaluate(goBack);
    await venue.waitFor({ state: 'detached' });
  });
}
