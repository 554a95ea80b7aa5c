import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const eventPage = () => app.page.locator('event').last();
const heading = (name: string) => eventPage().getByRole('heading', { name, level: 1 });
const add = () => eventPage().getByRole('button', { name: 'Add To Events' });
const toast = (text: string) => app.page.locator('ion-toast').getByText(text);

interface PhoneCall {
  name: string;
  args: Record<string, unknown>[];
}

/** What the phone was asked to do, once it has been asked. */
async function askedOfPhone(name: string): Promise<Record<string, unknown>> {
  await app.page.waitForFunction(`globalThis.phoneCalls?.some((call) => call.name === '${name}')`);
  const calls = (await app.page.evaluate('phoneCalls')) as PhoneCall[];
  return calls.findLast((call) => call.name === name)!.args[0];
}

async function openOnPhone(path: string): Promise<void> {
  await app.page.addInitScript(`localStorage['CapacitorStorage.zelkstorage-key-key-zelk-calendar'] = '{"data":true}'`);
  await app.page.goto(`/event/${path}?device=ios&user=ann`);
}

test('an event that is added stands in the calendar, reminds of itself, and stays added', async () => {
  const { page } = app;
  await openOnPhone('event-the-map-of-drinks/DEFAULT');
  await add().dblclick();
  await eventPage().getByText("You're going").waitFor();
  await toast('Added to your events!').waitFor();
  const { startDate, endDate } = (await page.evaluate(`store.getObject('currentEvent')`)) as Record<string, string>;
  const entry = await askedOfPhone('CapacitorCalendar.createEvent');
  deepEqual(
    [entry.title, entry.location, entry.startDate, entry.endDate],
    ['Zelk Event: The Map of Drinks', 'The Blue Room', Date.parse(startDate), Date.parse(endDate)],
  );
  const { notifications } = (await askedOfPhone('LocalNotifications.schedule')) as { notifications: object[] };
  equal(notifications.length, 1);
  equal(await app.callsOf('createUserEvent'), 1);

  await page.reload();
  await eventPage().getByText("You're going").waitFor();
  equal(await add().count(), 0);
});
