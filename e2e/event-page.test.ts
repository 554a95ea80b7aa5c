/*
 * Tests the event page, from opening it to adding an event, getting tickets and leaving a deleted
 * event. The tests steer the backend's answers, act on the page through the small helpers below,
 * and then check the page itself, the calls that reached the phone's plugins, or the records in
 * the backend. Some open the page a second time, to see whether it still shows that the user is
 * going.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { clockIn, inDays } from '../local-backend/subjects/shared/demo-dates.ts';
import { ann, dora } from '../local-backend/subjects/users/demo-accounts.ts';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

/**
 * These helpers are functions, because `app.page` changes when a test takes a new phone. Ionic can
 * keep earlier pages in the document, so the last `event` element is the current one.
 */
const eventPage = () => app.page.locator('event').last();
const heading = (name: string) => eventPage().getByRole('heading', { name, level: 1 });
const add = () => eventPage().getByRole('button', { name: 'Add To Events' });
const toast = (text: string) => app.page.locator('ion-toast').getByText(text);

interface PhoneCall {
  name: string;
  args: Record<string, unknown>[];
}

/** Waits for a call of this phone plugin method, and returns the argument of the latest call. */
async function askedOfPhone(name: string): Promise<Record<string, unknown>> {
  await app.page.waitForFunction(`globalThis.phoneCalls?.some((call) => call.name === '${name}')`);
  const calls = (await app.page.evaluate('phoneCalls')) as PhoneCall[];
  return calls.findLast((call) => call.name === name)!.args[0];
}

/**
 * Opens an event as a signed-in user on iOS. The init script puts the calendar setting in place
 * before the app starts, and again on each reload, so that adding an event can go on to the
 * calendar with no question to answer first.
 */
async function openOnPhone(path: string): Promise<void> {
  await app.page.addInitScript(`localStorage['CapacitorStorage.zelkstorage-key-key-zelk-calendar'] = '{"data":true}'`);
  await app.page.goto(`/event/${path}?device=ios&user=ann`);
}

test('shows an event at once from its card, loads the rest, and opens similar events from its category', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/events');
  const card = page.locator('event-card').first();
  const title = await card.getByRole('heading').innerText();
  // The held-back answer gives the test time to see the page with just the card's data. Calling
  // `answer` lets the rest through.
  const answer = await app.holdBack('getEvent');
  await card.click();
  await heading(title).waitFor();
  equal(await page.locator('event-content').count(), 0);
  answer();
  await page.locator('event-content').waitFor();

  const category = eventPage().locator('.categories button').first();
  const name = (await category.textContent())!;
  await category.click();
  await page.locator('events').getByRole('button', { name, pressed: true }).waitFor();
});

test("adds an event to the user's events and calendar, and schedules its reminder", async () => {
  const { page } = app;
  await openOnPhone('event-private-view-at-dekkers-studio/DEFAULT');
  await app.troubleNext('createUserEvent', { answer: 'error' });
  await add().click();
  await toast('Unable to add this event.').waitFor();

  // The second click must not add the event twice. With the failed attempt above, that makes two
  // `createUserEvent` calls: one that failed and one that worked.
  await add().dblclick();
  await eventPage().getByText("You're going").waitFor();
  await toast('Added to your events!').waitFor();
  const { startDate, endDate } = (await page.evaluate(`store.getObject('currentEvent')`)) as Record<string, string>;
  const entry = await askedOfPhone('CapacitorCalendar.createEvent');
  deepEqual(
    [entry.title, entry.location, entry.startDate, entry.endDate],
    ['Zelk Event: Private View at Dekker’s Studio', 'Dekker’s Studio', Date.parse(startDate), Date.parse(endDate)],
  );
  const { notifications } = (await askedOfPhone('LocalNotifications.schedule')) as { notifications: object[] };
  equal(notifications.length, 1);
  equal(await app.callsOf('createUserEvent'), 2);

  // A reload empties the memory, so the page has to find out again that the user is going.
  await page.reload();
  await eventPage().getByText("You're going").waitFor();
  equal(await add().count(), 0);
});

test('adds a weekly event on its next date', async () => {
  const sunday = new Date();
  // Adds the days until Sunday. On a Wednesday (3) that is (7 - 3) % 7 = 4, and on a Sunday (0)
  // the remainder makes it 0 instead of 7.
  sunday.setDate(sunday.getDate() + ((7 - sunday.getDay()) % 7));
  // The date is a Sunday by now, so equal weekdays mean that today is Sunday. From 14:00 on, the
  // next date is a week later. The hour must be read before it is set to 9 below.
  if (sunday.getDay() === new Date().getDay() && sunday.getHours() >= 14) sunday.setDate(sunday.getDate() + 7);
  sunday.setHours(9, 0, 0, 0);

  await openOnPhone('repeat-event-harbour-market/REPEAT');
  await add().click();
  equal((await askedOfPhone('CapacitorCalendar.createEvent')).startDate, sunday.getTime());
  await app.page.reload();
  await eventPage().getByText(`You're going on Sunday ${sunday.getDate()}`).waitFor();
  equal(await add().count(), 0);
});

test('shows "Going" after a date is added, even if the event list fails to load', async () => {
  const { page } = app;
  // Aborts the requests that list user events with a `ge` condition, and lets the others pass. The
  // `s` flag makes the dot match line breaks too, and a request without a body counts as no match.
  await page.route('**/graphql', (route) => {
    const isList = /userEvents\(.*"ge":/s.test(route.request().postData() ?? '');
    return isList ? route.abort() : route.fallback();
  });
  const moonlight = 'repeat-event-full-moon-swim';
  await openOnPhone(`${moonlight}/REPEAT`);
  await add().click();
  await eventPage().getByText("You're going").waitFor();
  await page.evaluate(`document.querySelector('event ion-back-button').click()`);
  await page.waitForURL('**/tabs/tabs/events');
  // The link opens the event inside the running app, so what the app remembers from adding it is
  // still there.
  await page.evaluate(`openLink('com.app.zelk://repeat-event?id=${moonlight}')`);
  await eventPage().getByText("You're going").waitFor();
});

test('opens the tickets after a guest signs in for them, and shows "Going" if they are going already', async () => {
  const { page } = app;
  await page.goto('/event/event-punchlines/DEFAULT');
  await eventPage().getByRole('button', { name: 'Get Tickets' }).dblclick();
  await app.signIn('ann');
  await page
    .locator('buy-tickets')
    .getByRole('button', { name: /^One more/ })
    .first()
    .waitFor();
  await eventPage().getByText("You're going").waitFor();
});

test('adds the chosen date of a repeated event after a sign-in or sign-up, unless it was added before', async () => {
  // One moment in milliseconds serves both as the address parameter and as the expected
  // `eventDate`.
  const start = clockIn('Cape Town', inDays(10, 18)).valueOf();
  const signInToAdd = async (user: string) => {
    await app.page.goto(`/event/repeat-event-piano-hour/REPEAT?start=${start}`);
    await add().click();
    await app.signIn(user);
  };
  const datesOf = async ({ id }: { id: string }) => {
    const attendances = await storedRecords(app.backend, 'UserEvent');
    return attendances.filter(({ userId }) => userId === id).map(({ eventDate }) => eventDate as number);
  };
  // Ann already has this date, so her list must stay as it was, while Dora must end up with
  // exactly this one.
  const before = await datesOf(ann);
  await signInToAdd('ann');
  await eventPage().getByText("You're going").waitFor();

  const page = await app.newPhone();
  await signInToAdd('dora');
  await page.getByRole('button', { name: 'Next', exact: true }).click();
  await page.getByRole('checkbox', { name: 'I agree' }).click();
  await page.getByRole('button', { name: 'Finish', exact: true }).click();
  await toast('Added to your events!').waitFor();
  deepEqual([await datesOf(ann), await datesOf(dora)], [before, [start]]);
});

test('offers nothing for an event that has ended, and leaves the page of a deleted one', async () => {
  const { page } = app;
  await page.goto('/event/event-winter-jazz-night/DEFAULT');
  await eventPage().getByText('This event has ended').waitFor();
  await page.locator('event-content').waitFor();
  equal(await page.locator('event ion-footer').count(), 0);

  // The app leaves the page of a deleted event, and returns to the previous page. Open the places tab first, so that
  // the previous page isn't another event.
  await page.goto('/tabs/tabs/places');
  await page.goto('/event/event-the-cancelled-picnic/DEFAULT');
  await toast("We couldn't find this event on Zelk!").waitFor();
  await eventPage().waitFor({ state: 'detached' });
  // The page has to be gone first, which gives a second toast the chance to appear before the
  // count.
  equal(await page.locator('ion-toast').count(), 1);
});

test('opens the line-up or the tables from a link once the event has loaded', async () => {
  const { page } = app;
  await page.goto('/event/event-harbour-lights-festival/DEFAULT?feature=timeline');
  await page.locator('timeline-modal').getByText('The Paper Boats').waitFor();
  await page.goto('/event/event-disco-for-beginners/DEFAULT?feature=tables');
  await page.locator('tables-modal').getByText('Sofa by the dance floor').waitFor();
});
