/*
 * Checks that event times follow the venue's clock in Cape Town, whatever time zone the phone is
 * in, and that a user's list follows events that are moved or change their days. Records are
 * written relative to the current day, so the expected texts are computed with the same helpers
 * and not spelled out. `write` changes a record in the backend, which has to happen before the
 * page that shows it is loaded, and `row` finds an event in the user's list by its title and its
 * exact time text.
 */
import { equal, match } from 'node:assert/strict';
import { test } from 'node:test';
import { clockIn, inDays } from '../local-backend/subjects/shared/demo-dates.ts';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { changeRecord } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

const play = 'repeat-event-the-borrowed-umbrella';
const run = 'repeat-event-quay-runners';

/** The date this many days from now, in Cape Town's time zone. */
const dayIn = (days: number, format: string) => clockIn().add(days, 'day').format(format);
/**
 * Counts from Sunday as 0, so a Wednesday gives 3, the form in which `daysOfWeek` is stored.
 */
const weekdayIn = (days: number) => Number(dayIn(days, 'd'));

const button = (name: string) => app.page.getByRole('button', { name, exact: true });
const row = (title: string, when: string) =>
  app.page.locator('next-event-card, own-event-row').filter({ hasText: title }).getByText(when, { exact: true });

const write = (model: string, id: string, changes: object) => changeRecord(app.backend, model, id, changes);

test("shows event times in the venue's time zone on every screen, for a user in New York", async () => {
  // New York is six or seven hours behind Cape Town. A start at 8pm would show as 2pm or 1pm if
  // the phone's clock were used.
  const page = await app.newPhone({ timezoneId: 'America/New_York' });
  await page.addInitScript(`localStorage['CapacitorStorage.zelkstorage-key-key-zelk-calendar'] = '{"data":true}'`);
  // The play starts at 3pm in three days, and at its usual time, 8pm, in five days.
  const rules = [
    { typeOfRepeat: 'WEEKLY', daysOfWeek: [weekdayIn(5)], startTime: '20:00', endTime: '22:00' },
    { typeOfRepeat: 'WEEKLY', daysOfWeek: [weekdayIn(3)], startTime: '15:00', endTime: '17:00' },
  ];
  // A price of 0 makes the button read "Claim tickets", so the test needs no payment.
  const seat = { id: `${play}-ticket-1`, title: 'A seat', price: 0, quantity: 60, status: 'ACTIVE' };
  const config = { canBuyTickets: true, ticketConfig: { variations: [seat] } };
  await write('RepeatEvent', play, { daysOfWeek: [weekdayIn(5), weekdayIn(3)], occurencesRules: rules, config });
  const [afternoon, end] = [inDays(3, 15), inDays(3, 17)];
  // Makes the fourth date the earliest, three days ahead, while the other three move to day five.
  // The shared text and the claimed ticket must both pick this one.
  await write('Occurence', `${play}-date-4`, { startDate: afternoon, endDate: end });
  for (const date of [1, 2, 3])
    await write('Occurence', `${play}-date-${date}`, { startDate: inDays(5, 20), endDate: inDays(5, 22) });

  await page.goto(`/event/${play}/REPEAT?device=ios&user=ann`);
  // The five-day entry comes first, as in the rules above, so the text has the same order on
  // whichever weekday the test runs.
  const hours = `${dayIn(5, 'ddd')} 8:00pm - 10:00pm · ${dayIn(3, 'ddd')} 3:00pm - 5:00pm`;
  await page.getByText(hours).waitFor();
  const link = page.waitForRequest('**/short-links*');
  await page.locator('event-quick-links').getByRole('button', { name: 'Share' }).click();
  match((await link).postData()!, /"socialDescription":"\d+\w\w \w+ 3:00pm - 5:00pm - /);

  await button('Get Tickets').click();
  await button('One more A seat').click();
  await button('Claim tickets').click();
  // Kept as source text because it is inserted into two scripts that run in the page, where
  // functions of the test do not exist.
  const isEntry = `({ name }) => name === 'CapacitorCalendar.createEvent'`;
  await page.waitForFunction(`phoneCalls.some(${isEntry})`);
  const entry = await page.evaluate<Record<string, number>>(`phoneCalls.find(${isEntry}).args[0]`);
  // Compares points in time in milliseconds, so a calendar entry shifted by the phone's time zone
  // would fail even if its text looked right.
  equal(entry['startDate'], afternoon.getTime());
  equal(entry['endDate'], end.getTime());

  await page.goto('/tabs/tabs/account/events');
  await row('The Borrowed Umbrella', `${dayIn(3, 'dddd')} at 3:00 pm`).click();
  await page.getByText(`${dayIn(3, 'dddd D MMMM')} 3:00pm - 5:00pm`).waitFor();

  await page.goto('/place/venue-the-lamplighter');
  await scrollTo(page, 'repeat-event-slider a');
  await page.getByText(`${dayIn(5, 'ddd')} 8:00pm · ${dayIn(3, 'ddd')} 3:00pm`).waitFor();
  await page.locator('event-slider a', { hasText: 'Punchlines' }).getByText('at 8:00 pm').waitFor();

  await page.goto('/tabs/tabs/account/bookings');
  await page.locator('booking-row', { hasText: 'Table for: Disco for Beginners' }).getByText('10:00 PM').waitFor();
});

test('updates "Your Events" when an event is moved, and says if it no longer takes place on that day', async () => {
  const page = await app.newPhone({ timezoneId: 'Australia/Sydney' });
  const goes = (date: Date, repeatEventId: string, repeatEventOccurenceId = 'na') => {
    // The id joins the user, the day in Cape Town and the event. Sydney is eight or nine hours
    // ahead, so an evening event at 8pm already falls on the next day there.
    const id = `${ann.id}#${clockIn('Cape Town', date).format('YYYY-MM-DD')}-${repeatEventId}`;
    const event = { type: 'REPEAT', eventId: 'na', repeatEventId, repeatEventOccurenceId };
    return write('UserEvent', id, { userId: ann.id, status: 'ACTIVE', eventDate: date.getTime(), ...event });
  };
  // The runners now meet only on the weekday three days ahead. The visit planned for day five
  // therefore matches no date any more, while the one for day three is tied to the occurrence
  // `moved`.
  await write('RepeatEvent', run, { daysOfWeek: [weekdayIn(3)] });
  await goes(inDays(3, 20), run, 'moved');
  await goes(inDays(5, 20), run);
  const festival = 'event-harbour-lights-festival';
  await write('Event', festival, { startDate: inDays(-1, 12), endDate: inDays(4, 23) });
  // The visit is dated yesterday, when the festival began. It must still be listed, because the
  // festival itself runs for four more days.
  await write('UserEvent', `${ann.id}#${festival}`, { eventDate: inDays(-1, 12).getTime() });
  // The choir's next concert starts in an hour. If the app read its start time in Sydney's time zone, the concert would
  // be over.
  const choir = 'repeat-event-songs-for-sailors';
  const [soon, end] = [1, 2].map((hours) => clockIn().add(hours, 'hour'));
  const [startTime, endTime] = [soon, end].map((time) => time.format('HH:mm'));
  // The weekday comes from the start time and not from today: at 23:30 the concert starts at
  // 00:30, which is already tomorrow.
  await write('RepeatEvent', choir, { daysOfWeek: [soon.day()], startTime, endTime, occurencesRules: [] });
  await goes(soon.toDate(), choir);
  const move = (startDate: Date, endDate: Date) =>
    write('Occurence', 'moved', { repeatEventId: run, startDate, endDate });

  await move(inDays(3, 17), inDays(3, 19));
  await page.goto('/tabs/tabs/account/events?user=ann');
  await row('Harbour Lights Festival', `Until ${dayIn(4, 'dddd D MMM')}`).waitFor();
  await row('Quay Runners', `${dayIn(3, 'dddd')} at 5:00 pm`).waitFor();
  await page.locator('next-event-card, own-event-row').getByText('Songs for Sailors').waitFor();
  // A quarter of an hour past midnight, so 0.25 becomes 12:15 am on day four. The user's own
  // record still says day three, which shows that the list takes the day from the occurrence.
  await move(inDays(4, 0.25), inDays(4, 2));
  await page.reload();
  await row('Quay Runners', `${dayIn(4, 'dddd')} at 12:15 am`).click();
  await page.getByText(`${dayIn(4, 'dddd D MMMM')} 12:15am - 2:00am`).waitFor();

  await page.goto('/tabs/tabs/account/events');
  await row('Quay Runners', 'The days have changed').click();
  await page.getByText(`No longer on ${dayIn(5, 'ddd D MMM')}.`).waitFor();
  // An event that no longer takes place on that day must not be offered for the calendar.
  equal(await page.getByText('Add to your device calendar').count(), 0);
  await page.locator('own-event-details').getByText('The days have changed').click();
  await page.waitForURL(`**/event/${run}/REPEAT*`);
});
