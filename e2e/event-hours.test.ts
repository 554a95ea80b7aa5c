import { equal, match } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

const ann = '0a11ce00-0000-4000-8000-000000000001';
const play = 'repeat-event-the-borrowed-umbrella';
const mondays = 'repeat-event-blue-mondays';
/** A moment in Cape Town. */
const at = (time: string) => new Date(`${time}+02:00`);

const button = (name: string) => app.page.getByRole('button', { name, exact: true });
const row = (title: string, when: string) =>
  app.page.locator('next-event-card, own-event-row').filter({ hasText: title }).getByText(when, { exact: true });
const ownPage = (id: string) => `/my-event/${encodeURIComponent(`${ann}#${id}`)}`;

interface Stored {
  id: string;
  [field: string]: unknown;
}

/** Writes a record as its organiser does. */
async function write(model: string, record: Stored): Promise<void> {
  const address = `${app.backend.address}/test/records/${model}`;
  const known = ((await (await fetch(address)).json()) as Stored[]).find(({ id }) => id === record.id);
  await fetch(address, { method: 'POST', body: JSON.stringify({ ...known, ...record }) });
}

test('for somebody in New York, a play on Sunday afternoons begins at 3 pm in Cape Town on every screen', async () => {
  const page = await app.newPhone({ timezoneId: 'America/New_York' });
  await page.addInitScript(`localStorage['CapacitorStorage.zelkstorage-key-key-zelk-calendar'] = '{"data":true}'`);
  // This week's Friday is over, so that tickets are for the Sunday. They cost nothing.
  await write('Occurence', {
    id: `${play}-date-1`,
    startDate: at('2026-05-15T20:00'),
    endDate: at('2026-05-15T22:00'),
  });
  const variations = [{ id: `${play}-ticket-1`, title: 'A seat', price: 0, quantity: 60, status: 'ACTIVE' }];
  await write('RepeatEvent', { id: play, config: { canBuyTickets: true, ticketConfig: { variations } } });

  await page.goto(`/event/${play}/REPEAT?device=ios&user=ann`);
  await page.getByText('Fri 8:00pm - 10:00pm · Sun 3:00pm - 5:00pm').waitFor();
  const link = page.waitForRequest('**/short-links*');
  await page.locator('event-quick-links').getByRole('button', { name: 'Share' }).click();
  match((await link).postData()!, /"socialDescription":"Fri 8:00pm - 10:00pm · Sun 3:00pm - 5:00pm - /);

  await button('Get Tickets').click();
  await button('One more A seat').click();
  await button('Claim tickets').click();
  await page.waitForFunction(`phoneCalls.some(({ name }) => name === 'CapacitorCalendar.createEvent')`);
  const entry = await page.evaluate<{ startDate: number; endDate: number }>(
    `phoneCalls.find(({ name }) => name === 'CapacitorCalendar.createEvent').args[0]`,
  );
  equal(entry.startDate, at('2026-05-24T15:00').getTime());
  equal(entry.endDate, at('2026-05-24T17:00').getTime());

  await page.goto('/tabs/tabs/account/events');
  await row('The Borrowed Umbrella', 'Sunday at 3:00 pm').click();
  await page.getByText('Sunday 24 May 3:00pm - 5:00pm').waitFor();
  await page.goto('/place/venue-the-lamplighter');
  await scrollTo(page, 'repeat-event-slider a');
  await page.locator('repeat-event-slider').getByText('Fri 8:00pm · Sun 3:00pm').waitFor();
  await page.locator('event-slider').getByText('Friday at 8:00 pm').waitFor();

  await page.goto('/tabs/tabs/account/bookings');
  const table = page.locator('booking-row', { hasText: 'Table for: Disco for Beginners' });
  await table.getByText('10:00 PM').waitFor();
  await page.goto('/tabs/tabs/events?category=Theatre');
  await page.locator('event-card', { hasText: 'The Borrowed Umbrella' }).getByText('Fri 8:00pm · Sun 3:00pm').waitFor();
});

test('"Your Events" follows an evening that is moved twice, and says when an event has left its day', async () => {
  const page = await app.newPhone({ timezoneId: 'Australia/Sydney' });
  const attendance = { userId: ann, type: 'REPEAT', status: 'ACTIVE', eventId: 'na', repeatEventId: mondays };
  const monday = { id: `${ann}#2026-05-25-${mondays}`, repeatEventOccurenceId: 'moved' };
  const wednesday = { id: `${ann}#2026-05-27-${mondays}`, repeatEventOccurenceId: 'na' };
  await write('UserEvent', { ...attendance, ...monday, eventDate: at('2026-05-25T20:00').getTime() });
  await write('UserEvent', { ...attendance, ...wednesday, eventDate: at('2026-05-27T20:00').getTime() });
  const festival = { startDate: at('2026-05-19T12:00'), endDate: at('2026-05-25T23:00') };
  await write('Event', { id: 'event-harbour-lights-festival', ...festival });
  const move = (start: string, end: string) =>
    write('Occurence', { id: 'moved', repeatEventId: mondays, startDate: at(start), endDate: at(end) });

  await move('2026-05-25T17:00', '2026-05-25T19:00');
  await page.goto('/tabs/tabs/account/events?user=ann');
  await row('Harbour Lights Festival', 'Until Monday 25 May').waitFor();
  await row('Blue Mondays', 'Monday at 5:00 pm').waitFor();
  await move('2026-05-26T00:15', '2026-05-26T02:00');
  await page.reload();
  await row('Blue Mondays', 'Tuesday at 12:15 am').click();
  await page.getByText('Tuesday 26 May 12:15am - 2:00am').waitFor();

  await page.goto(ownPage(`2026-05-27-${mondays}`));
  await page.getByText('No longer on Wed 27 May.').waitFor();
  equal(await page.getByText('Add to your device calendar').count(), 0);
  await page.getByText('The days have changed').click();
  await page.waitForURL(`**/event/${mondays}/REPEAT*`);
});
