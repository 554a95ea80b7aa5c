import { equal, match } from 'node:assert/strict';
import { test } from 'node:test';
import { changeRecord } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

const ann = '0a11ce00-0000-4000-8000-000000000001';
const play = 'repeat-event-the-borrowed-umbrella';
const run = 'repeat-event-quay-runners';

/** An hour in Cape Town, where the tests take place, in so many days. */
function on(days: number, hours = 20, minutes = 0): Date {
  const date = new Date();
  date.setDate(date.getDate() + days);
  date.setHours(hours, minutes, 0, 0);
  return date;
}
const weekday = (days: number, length: 'long' | 'short' = 'long') => on(days).toLocaleString('en', { weekday: length });
const dayAndMonth = (days: number, month: 'long' | 'short') =>
  `${weekday(days, month)} ${on(days).getDate()} ${on(days).toLocaleString('en', { month })}`;

const button = (name: string) => app.page.getByRole('button', { name, exact: true });
const row = (title: string, when: string) =>
  app.page.locator('next-event-card, own-event-row').filter({ hasText: title }).getByText(when, { exact: true });

const write = (model: string, id: string, changes: object) => changeRecord(app.backend, model, id, changes);

test('for somebody in New York, a play in the afternoon begins at 3 pm in Cape Town on every screen', async () => {
  const page = await app.newPhone({ timezoneId: 'America/New_York' });
  await page.addInitScript(`localStorage['CapacitorStorage.zelkstorage-key-key-zelk-calendar'] = '{"data":true}'`);
  // Two evenings after the afternoon, the play is on at its usual hour.
  const rules = [
    { typeOfRepeat: 'WEEKLY', daysOfWeek: [on(5).getDay()], startTime: '20:00', endTime: '22:00' },
    { typeOfRepeat: 'WEEKLY', daysOfWeek: [on(3).getDay()], startTime: '15:00', endTime: '17:00' },
  ];
  const seat = { id: `${play}-ticket-1`, title: 'A seat', price: 0, quantity: 60, status: 'ACTIVE' };
  const config = { canBuyTickets: true, ticketConfig: { variations: [seat] } };
  await write('RepeatEvent', play, { daysOfWeek: [on(5).getDay(), on(3).getDay()], occurencesRules: rules, config });
  const [afternoon, end] = [on(3, 15), on(3, 17)];
  await write('Occurence', `${play}-date-4`, { startDate: afternoon, endDate: end });
  for (const date of [1, 2, 3])
    await write('Occurence', `${play}-date-${date}`, { startDate: on(5), endDate: on(5, 22) });

  await page.goto(`/event/${play}/REPEAT?device=ios&user=ann`);
  const hours = `${weekday(5, 'short')} 8:00pm - 10:00pm · ${weekday(3, 'short')} 3:00pm - 5:00pm`;
  await page.getByText(hours).waitFor();
  const link = page.waitForRequest('**/short-links*');
  await page.locator('event-quick-links').getByRole('button', { name: 'Share' }).click();
  match((await link).postData()!, /"socialDescription":"\d+\w\w \w+ 3:00pm - 5:00pm - /);

  await button('Get Tickets').click();
  await button('One more A seat').click();
  await button('Claim tickets').click();
  const isEntry = `({ name }) => name === 'CapacitorCalendar.createEvent'`;
  await page.waitForFunction(`phoneCalls.some(${isEntry})`);
  const entry = await page.evaluate<Record<string, number>>(`phoneCalls.find(${isEntry}).args[0]`);
  equal(entry['startDate'], afternoon.getTime());
  equal(entry['endDate'], end.getTime());

  await page.goto('/tabs/tabs/account/events');
  await row('The Borrowed Umbrella', `${weekday(3)} at 3:00 pm`).click();
  await page.getByText(`${dayAndMonth(3, 'long')} 3:00pm - 5:00pm`).waitFor();

  await page.goto('/place/venue-the-lamplighter');
  await scrollTo(page, 'repeat-event-slider a');
  await page.getByText(`${weekday(5, 'short')} 8:00pm · ${weekday(3, 'short')} 3:00pm`).waitFor();
  await page.locator('event-slider a', { hasText: 'Punchlines' }).getByText('at 8:00 pm').waitFor();

  await page.goto('/tabs/tabs/account/bookings');
  await page.locator('booking-row', { hasText: 'Table for: Disco for Beginners' }).getByText('10:00 PM').waitFor();
});

test('"Your Events" follows an evening that is moved twice, and says when an event has left its day', async () => {
  const page = await app.newPhone({ timezoneId: 'Australia/Sydney' });
  const goes = (days: number, repeatEventOccurenceId: string) => {
    const id = `${ann}#${on(days).toLocaleDateString('sv')}-${run}`;
    const event = { type: 'REPEAT', eventId: 'na', repeatEventId: run, repeatEventOccurenceId };
    return write('UserEvent', id, { userId: ann, status: 'ACTIVE', eventDate: on(days).getTime(), ...event });
  };
  await write('RepeatEvent', run, { daysOfWeek: [on(3).getDay()] });
  await goes(3, 'moved');
  await goes(5, 'na');
  const festival = 'event-harbour-lights-festival';
  await write('Event', festival, { startDate: on(-1, 12), endDate: on(4, 23) });
  await write('UserEvent', `${ann}#${festival}`, { eventDate: on(-1, 12).getTime() });
  const move = (startDate: Date, endDate: Date) =>
    write('Occurence', 'moved', { repeatEventId: run, startDate, endDate });

  await move(on(3, 17), on(3, 19));
  await page.goto('/tabs/tabs/account/events?user=ann');
  await row('Harbour Lights Festival', `Until ${weekday(4)} ${dayAndMonth(4, 'short').slice(4)}`).waitFor();
  await row('Quay Runners', `${weekday(3)} at 5:00 pm`).waitFor();
  await move(on(4, 0, 15), on(4, 2));
  await page.reload();
  await row('Quay Runners', `${weekday(4)} at 12:15 am`).click();
  await page.getByText(`${dayAndMonth(4, 'long')} 12:15am - 2:00am`).waitFor();

  await page.goto('/tabs/tabs/account/events');
  await row('Quay Runners', 'The days have changed').click();
  await page.getByText(`No longer on ${dayAndMonth(5, 'short')}.`).waitFor();
  equal(await page.getByText('Add to your device calendar').count(), 0);
  await page.locator('own-event-details').getByText('The days have changed').click();
  await page.waitForURL(`**/event/${run}/REPEAT*`);
});
