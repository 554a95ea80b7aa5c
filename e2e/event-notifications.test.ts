/*
 * Tests push notifications on emulated phones against the local backend. The first test follows
 * one of Ann's event records in the app's store and in the backend, while she switches its
 * notifications off and on again. The second changes records in the backend, sends a push, and
 * waits for the open pages to show the news without a reload.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { demoPushes } from '../local-backend/subjects/push/demo-pushes.ts';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { changeRecord } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

/** A screen that is tall enough for the whole page, since the page's sections load only when they are visible. */
const tall = { viewport: { width: 390, height: 2400 } };
/**
 * A user event's id joins the user's id and the event's id with `#`. In an address, that sign
 * would start the fragment, so the first test encodes it.
 */
const id = `${ann.id}#event-piano-after-dark`;

async function saved() {
  const records = await fetch(`${app.backend.address}/test/records/UserEvent`);
  const userEvents = (await records.json()) as { id: string; subscriptionActive: boolean; pushSubscriptions: [] }[];
  return userEvents.find((userEvent) => userEvent.id === id)!;
}

test("subscribes a new phone to an event's notifications, and keeps them off once switched off", async () => {
  const page = await app.newPhone(tall);
  const notifications = page.getByRole('switch', { name: 'Notifications' });
  const address = `/my-event/${encodeURIComponent(id)}?device=ios`;
  await page.addInitScript(`phoneAnswers = { 'PushNotifications.checkPermissions': { receive: 'granted' } }`);
  // One subscription exists beforehand, so a second one in the store must be this phone's.
  equal((await saved()).pushSubscriptions.length, 1);
  await page.goto(`${address}&user=ann`);
  await page.waitForFunction(`globalThis.store?.getObject('${id}')?.pushSubscriptions.length > 1`);
  await notifications.click();
  await page.waitForFunction(`!store.getObject('${id}').subscriptionActive`);

  // The count is taken before the page is opened again. One more call at the end means that the
  // click made it, and that opening the page didn't switch anything.
  const switched = await app.callsOf('toggleUserEventSubscription');
  await page.goto(address);
  await page.waitForFunction(`globalThis.store?.getObject('${id}')?.updates`);
  equal(await notifications.isChecked(), false);
  await notifications.click();
  await page.waitForFunction(`store.getObject('${id}').subscriptionActive`);
  equal(await app.callsOf('toggleUserEventSubscription'), switched + 1);
  equal((await saved()).subscriptionActive, true);
});

test('updates the event list, its badge and an open event page when a push brings news', async () => {
  const page = await app.newPhone(tall);
  const badge = page.locator('own-event-row', { hasText: 'Blue Mondays' }).locator('ion-badge');
  const news = page.locator('event-news link-row');

  const send = (push: string) =>
    fetch(`${app.backend.address}/push/send`, {
      method: 'POST',
      body: JSON.stringify({ userId: ann.id, ...demoPushes[push] }),
    });

  // The record is stored before the push is sent, so that the app can find it when it reacts. The
  // text is also the id, so each call needs a different text.
  async function tell(content: string): Promise<void> {
    const update = { id: content, parentId: 'repeat-event-repeat-event-blue-mondays', content, createdAt: Date.now() };
    await fetch(`${app.backend.address}/test/records/Update`, { method: 'POST', body: JSON.stringify(update) });
    await send('News of a repeated event');
  }

  await page.goto('/tabs/tabs/account/events?device=ios&user=ann');
  // Wait until the user's tokens include this phone's. A push sent earlier could miss it.
  await page.waitForFunction(`
    const { pushTokens } = globalThis.store?.getObject('currentUser') ?? {};
    pushTokens?.some(({ token }) => token === sessionStorage['push-token'])`);
  const piano = page.locator('next-event-card', { hasText: 'Piano After Dark' });
  await piano.getByText('Today at 9:00 pm').waitFor();
  await changeRecord(app.backend, 'Event', 'event-piano-after-dark', { startDate: '2026-05-20T20:00:00.000Z' });
  await send('News of an event');
  await piano.getByText('Today at 10:00 pm').waitFor();

  await tell('Wear something blue');
  await badge.click();
  await news.filter({ hasText: 'Wear something blue' }).waitFor();
  await tell('The band is late');
  await news.filter({ hasText: 'The band is late' }).waitFor();
  await page.goBack();
  // `count` doesn't wait, so the event page must be gone before the badge is counted.
  await page.locator('my-event-page').waitFor({ state: 'detached' });
  equal(await badge.count(), 0);
});
