import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { peopleAt } from '../local-backend/sign-in/provider-people.ts';
import { useApp } from './app.ts';

const phone = useApp();

async function goToGoogle(): Promise<void> {
  await phone.page.getByText('Socials').click();
  await phone.page.getByText('Continue with Google').click();
}

async function isInFirstSteps(page: Page): Promise<void> {
  await page.waitForURL('**/create-user/notifications');
  equal(await page.evaluate('store.getKey("authenticated")'), true);
  equal(await page.locator('ion-toast').count(), 0, 'nothing has failed');
}

test('Google signs a new user in, who goes on to the first steps', async () => {
  const { page } = phone;
  await page.goto('/welcome');
  await goToGoogle();
  await page.getByText('Cancel').click();

  await goToGoogle();
  await page.getByText('Nina Fourie').click();
  await isInFirstSteps(page);
});

test('Google leads back to an app that the phone has ended meanwhile', async () => {
  const { page } = phone;
  await page.goto('/welcome?device=android');
  await goToGoogle();
  await page.getByRole('button', { name: 'Okay' }).click();
  const opened = await page.waitForFunction(
    `globalThis.phoneCalls?.find(({ name }) => name === 'Browser.open')?.args[0].url`,
  );
  const address = String(await opened.jsonValue());
  const restarted = await page.context().newPage();
  await page.close();

  const [person] = peopleAt('Google')!;
  const answer = await fetch(`${address}&choice=${person.id}`, { redirect: 'manual' });
  const link = encodeURIComponent(answer.headers.get('location')!);
  await restarted.goto(`/?device=android&open=${link}`);
  await isInFirstSteps(restarted);
});
