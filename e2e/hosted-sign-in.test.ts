import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const phone = useApp();

test('Google signs a new user in, who goes on to the first steps', async () => {
  const { page } = phone;
  const goToGoogle = async () => {
    await page.getByText('Socials').click();
    await page.getByText('Continue with Google').click();
  };
  await page.goto('/welcome');
  await goToGoogle();
  await page.getByText('Cancel').click();

  await goToGoogle();
  await page.getByText('Nina Fourie').click();
  await page.waitForURL('**/create-user/notifications');
  equal(await page.evaluate('store.getKey("authenticated")'), true);
  equal(await page.locator('ion-toast').count(), 0, 'nothing has failed');
});
