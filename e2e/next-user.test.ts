import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { demoPushes } from '../local-backend/subjects/push/demo-pushes.ts';
import { ann, noa } from '../local-backend/subjects/users/demo-accounts.ts';
import { useApp } from './app.ts';

const app = useApp();

async function signOut(): Promise<void> {
  await app.page.getByRole('button', { name: 'Settings' }).click();
  await app.page.getByRole('button', { name: 'Sign Out' }).click();
}

async function send(userId: string, kind: string): Promise<void> {
  const body = JSON.stringify({ userId, ...demoPushes[kind] });
  await fetch(`${app.backend.address}/push/send`, { method: 'POST', body });
}

/** Opens the app on the one phone, and waits until its user gets pushes there. */
async function openPhone(user: string): Promise<void> {
  await app.page.goto(`/tabs/tabs/account?user=${user}&device=ios`);
  await app.page.waitForFunction(`
    const { cognitoUsername, pushTokens } = globalThis.store?.getObject('currentUser') ?? {};
    cognitoUsername === '${user}' && pushTokens?.some(({ token }) => token === store.getKey('pushToken'))`);
}

const waysToLeave: Record<string, () => Promise<void>> = {
  'a sign-out': signOut,
  'a sign-out without a connection': async () => {
    await app.page.route(`${app.backend.address}/**`, (route) => route.abort());
    await signOut();
  },
  'a session that ends by itself': async () => {
    const AccessToken = await app.page.evaluate(
      () => Object.entries(localStorage).find(([key]) => key.endsWith('.accessToken'))![1] as string,
    );
    await fetch(`${app.backend.address}/idp`, {
      method: 'POST',
      headers: { 'x-amz-target': 'AWSCognitoIdentityProviderService.GlobalSignOut' },
      body: JSON.stringify({ AccessToken }),
    });
    await app.page.evaluate(`void utils.checkIfInstagramHandleUnavailable('a')`);
  },
};

for (const [way, leave] of Object.entries(waysToLeave)) {
  test(`after ${way}, the next user on the phone gets no message of the last one`, async () => {
    const { page } = app;
    await openPhone('ann');
    await leave();
    await page.getByRole('link', { name: 'Look around' }).waitFor();
    await page.unrouteAll();

    await openPhone('noa');
    await send(ann.id, 'A message');
    await send(ann.id, 'A piece of news');
    await send(noa.id, 'Only a text');
    await page.getByText('Good evening').waitFor();
    const listed = await page.evaluate(`localStorage['CapacitorStorage.zelk-notifications-list']`);
    deepEqual(
      JSON.parse(String(listed)).map(({ title }: { title: string }) => title),
      ['Good evening'],
    );
    equal(await page.locator('ion-toast').count(), 1);
  });
}
