import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { useApp } from './app.ts';

const app = useApp();

/** Sections come when they are in view. */
const tall = { viewport: { width: 390, height: 2400 } };
const id = `${ann.id}#event-piano-after-dark`;

async function saved() {
  const records = await fetch(`${app.backend.address}/test/records/UserEvent`);
  const userEvents = (await records.json()) as { id: string; subscriptionActive: boolean; pushSubscriptions: [] }[];
  return userEvents.find((userEvent) => userEvent.id === id)!;
}

test('an event’s notifications come to a new phone by themselves, and stay off once they are', async () => {
  const page = await app.newPhone(tall);
  const notifications = page.getByRole('switch', { name: 'Notifications' });
  const address = `/my-event/${encodeURIComponent(id)}?device=ios`;
  await page.addInitScript(`phoneAnswers = { 'PushNotifications.checkPermissions': { receive: 'granted' } }`);
  equal((await saved()).pushSubscriptions.length, 1);
  await page.goto(`${address}&user=ann`);
  await page.waitForFunction(`globalThis.store?.getObject('${id}')?.pushSubscriptions.length > 1`);
  await notifications.click();
  await page.waitForFunction(`!store.getObject('${id}').subscriptionActive`);

  const switched = await app.callsOf('toggleUserEventSubscription');
  await page.goto(address);
  await page.waitForFunction(`globalThis.store?.getObject('${id}')?.updates`);
  equal(await notifications.isChecked(), false);
  await notifications.click();
  await page.waitForFunction(`store.getObject('${id}').subscriptionActive`);
  equal(await app.callsOf('toggleUserEventSubscription'), switched + 1);
  equal((await saved()).subscriptionActive, true);
});
