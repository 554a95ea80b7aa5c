import { ok } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const inFocus = (selector: string) => app.page.locator(`${selector}:focus`).waitFor();

test('the keyboard leads to a page and back to the button that opened it, and Escape refuses a question', async () => {
  const { page } = app;
  await page.goto('/user-saved-places/list-mum-and-dad?user=ann');
  await page.getByRole('button', { name: 'Change photo of Casa Lumen' }).press('Tab');
  await page.keyboard.press('Enter');
  await page.locator('user-saved-places').waitFor({ state: 'hidden' });
  const share = page.locator('entity ion-content').getByRole('button', { name: 'Share' }).first();
  await share.press('Enter');
  const question = page.locator('ion-alert');
  await question.getByText('Casa Lumen').first().waitFor();
  await page.keyboard.press('Escape');
  await question.waitFor({ state: 'detached' });
  await page.goBack();
  await inFocus('button:has-text("Casa Lumen")');
});

test('what the keyboard is on stands above the tabs', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/settings-list?user=ann');
  const row = page.locator('ion-item', { hasText: 'Cookie Policy' });
  await page.locator('ion-item', { hasText: 'Privacy Policy' }).locator('button').focus();
  await page.keyboard.press('Tab');
  await inFocus('ion-item');
  const [focused, tabs] = [await row.boundingBox(), await page.locator('ion-tab-bar').boundingBox()];
  ok(focused && tabs && focused.y + focused.height <= tabs.y + 1);
});
