/*
 * Drives the profile tab of the built app: its rows and counters, the guest's view, the home city,
 * the profile details, the colour of the status bar, a booking opened by its notification, and a
 * change made elsewhere. The helpers build their locators from `app.page` at each call, because
 * every test gets a new phone. `openProfile` leads to the tab, either with a demo user in the
 * query or with the session that the phone already has. `goBackFrom` closes what a row has opened
 * before the test goes on.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { accessToken, ask } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

/**
 * Keep this object whole: `page` is a getter whose value is set before each test. Taking `page`
 * out of it here, while the file loads, would give undefined.
 */
const app = useApp();

const rows = () => app.page.locator('app-account profile-list ion-item');
const row = (title: string) => rows().filter({ hasText: title });
/**
 * Reads the numbers in the order of the rows, without waiting for them to settle.
 */
const badges = () => rows().locator('ion-badge').allTextContents();
/**
 * The pages name their way back differently. The pattern must match the whole name, so a longer
 * name that contains one of these words doesn't count.
 */
const wayBack = /^(back|close|cancel)$/i;
const button = (name: string) => app.page.getByRole('button', { name, exact: true });

async function openProfile(query = ''): Promise<void> {
  await app.page.goto(`/tabs${query}`);
  await app.page.getByRole('tab', { name: 'Profile' }).click();
  await rows().first().waitFor();
}

/**
 * Waits for the removal, not just for the click: a page that is still closing could cover the next
 * row.
 */
async function goBackFrom(page: string): Promise<void> {
  await app.page.locator(page).getByRole('button', { name: wayBack }).first().click();
  await app.page.locator(page).waitFor({ state: 'detached' });
}

test('opens the page of each profile row, and removes only the badge of that row', async () => {
  const { page } = app;
  await openProfile('?user=ann');
  // Gives each counter its own number, from 1 for the offers to 6 for the messages, and 9 for one
  // event, so that a failure shows which badge was removed by mistake.
  await page.evaluate(`{
    const counters = ['offers', 'loyaltyPoints', 'bookings', 'subscriptions', 'notifications', 'messages'];
    counters.forEach((name, index) => store.updateCounter(name, index + 1));
    store.updateCounter('userEvents', 9, false, '0a11ce00-0000-4000-8000-000000000001#event-piano-after-dark');
  }`);
  // This badge comes from none of the counters set above. It leads every expected list, since no
  // row removes it.
  const invitedFriends = '2';
  // Each entry holds a row's title, the element it opens and the badges that remain besides
  // `invitedFriends`. The order matters, since a removed badge stays away: "My Rewards" removes
  // the 1 of the offers, which leaves 2, 2, 9, 3, 4, 5, 6. A row without a counter of its own,
  // such as "Saved", repeats the list before it.
  for (const [title, leadsTo, ...stillWait] of [
    ['Share to earn', 'share-signup-modal', '1', '2', '9', '3', '4', '5', '6'],
    ['My Rewards', 'my-offers', '2', '9', '3', '4', '5', '6'],
    ['Loyalty Points', 'loyalty', '9', '3', '4', '5', '6'],
    ['My Events', 'my-events', '3', '4', '5', '6'],
    ['My Zelk Tickets', 'user-tickets', '3', '4', '5', '6'],
    ['Your Bookings', 'my-bookings', '4', '5', '6'],
    ['Following', 'subscriptions', '5', '6'],
    ['Saved', 'saved-items', '5', '6'],
    ['See all the notifications', 'notifications', '6'],
    ['Chats', 'app-chat'],
    ['Share Zelk Trovane', 'ion-alert'],
    ['Feedback', 'app-feedback-form'],
    ['Find help', 'help-main-page'],
    ['Zelk Verified', 'zelk-venue-criteria'],
  ]) {
    await row(title).click();
    await goBackFrom(leadsTo);
    deepEqual(await badges(), [invitedFriends, ...stillWait], title);
  }

  // The first visit removed the 9 from the profile row, but the card of the event itself must
  // still show it.
  await row('My Events').click();
  await page.locator('next-event-card ion-badge').getByText('9').waitFor();
});

test('shows a guest only the profile rows that need no account, and all rows after signing in', async () => {
  const { page } = app;
  await openProfile();
  const forGuests = ['Share Zelk Trovane', 'Feedback', 'Help', 'Zelk Verified'];
  deepEqual(await rows().getByRole('heading').allTextContents(), forGuests);
  await button('Sign up').click();
  await app.signIn('ann');
  await page.getByRole('heading', { name: 'Ann Maree' }).waitFor();
  // Guests don't have this row, so its arrival shows that the list has changed after signing in.
  await row('My Rewards').waitFor();

  await button('Settings').click();
  await page.getByText('Sign Out').click();
  await page.waitForURL('**/welcome**');
  await openProfile();
  // `count` doesn't wait, so first make sure that the guest's view is there.
  await button('Sign up').waitFor();
  equal(await rows().count(), forGuests.length);
});

test('saves another home city on the second try after an error, and shows its picture after a restart', async () => {
  const { page } = app;
  const pictureOf = (city: string) => page.locator(`profile-header img[src$="${city}.jpg"]`);
  // Counts only requests that change the city: after its start, the app sends other changes of the user's record.
  let saves = 0;
  page.on('request', (request) => {
    // The `s` flag lets the pattern reach across line breaks between the operation's name and the
    // city. A request without a body counts as empty text.
    if (/UpdateUser.*"city":"Dubai"/s.test(request.postData() ?? '')) saves++;
  });
  await openProfile('?user=ann');
  await pictureOf('CapeTown').waitFor();
  await button('Cape Town').click();
  await button('Dubai').click();
  // Disturbs one call only, so the second "Done" gets through.
  await app.troubleNext('updateUser', { answer: 'error' });
  await button('Done').click();
  await page.getByText("We couldn't save your changes.").waitFor();
  await pictureOf('CapeTown').waitFor();
  // A double tap must send one request. Together with the refused one, that makes the 2 saves
  // expected below.
  await button('Done').dblclick();
  await pictureOf('Dubai').waitFor();
  await page.locator('user-city-selector').waitFor({ state: 'detached' });

  // "Done" without a change of city must save nothing.
  await button('Dubai').click();
  await button('Done').click();
  await page.locator('user-city-selector').waitFor({ state: 'detached' });
  equal(saves, 2);

  // Without a user in the query, the app has to restore the session and the new city by itself.
  await openProfile();
  await pictureOf('Dubai').waitFor();
});

test('opens the list of missing profile details, and the profile editor, for a new user', async () => {
  await openProfile('?user=noa');
  await button('Profile strength: 20%').click();
  await goBackFrom('profile-completion-modal');
  await button('Edit profile').click();
  await goBackFrom('edit-profile');
});

test('keeps the status bar readable on the profile picture, below a modal and on other pages', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account?user=ann&device=ios');
  await app.clockIs('white');
  await button('Edit profile').click();
  await app.clockIs('black');
  await goBackFrom('edit-profile');
  await app.clockIs('white');
  for (const [title, leadsTo] of [
    ['My Rewards', 'my-offers'],
    ['My Zelk Tickets', 'user-tickets'],
  ]) {
    await row(title).click();
    await app.clockIs('black');
    await page.goBack();
    await app.clockIs('white');
    // Wait until the closed page is removed, since it covers the next row. Otherwise, Playwright would scroll the
    // profile to reach that row, and the profile's dark picture would move away from the status bar.
    await page.locator(leadsTo).waitFor({ state: 'detached' });
  }
  await page.getByRole('tab', { name: 'Places' }).click();
  await app.clockIs('black');
  await page.getByRole('tab', { name: 'Profile' }).click();
  await app.clockIs('white');
  // Scrolling to the last row moves the dark picture away from the status bar.
  await row('Zelk Verified').scrollIntoViewIfNeeded();
  await app.clockIs('black');

  // The text is already black here, so a check right after opening the list would prove nothing.
  // The event's page turns it white, and the way back must turn it black again.
  await row('My Events').click();
  await page.locator('next-event-card').click();
  await app.clockIs('white');
  await page.goBack();
  await app.clockIs('black');
});

test('opens a booking from its notification only once, with the profile behind it', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/bookings?user=ann');
  // Polls until the app has loaded its bookings, then returns a handle to the first id, which
  // `jsonValue` resolves below.
  const id = await page.waitForFunction(`globalThis.store?.getList('userBookings')?.items[0]?.id`);
  await page.goto(`/tabs/tabs/account?type=booking&id=${await id.jsonValue()}`);
  await page.locator('booking-summary').waitFor();
  await page.evaluate('history.back()');
  await page.locator('booking-summary').waitFor({ state: 'detached' });
  await page.locator('my-bookings ion-back-button').click();
  // If the booking opened a second time on the profile, it would get in the way of this row or
  // change the final path.
  await row('My Rewards').click();
  await page.locator('my-offers').waitFor();
  equal(new URL(page.url()).pathname, '/tabs/tabs/account/offers');
});

test('shows a change made on another phone when the user returns to the app', async () => {
  const { page } = app;
  await openProfile('?user=ann');
  // Wait for the old name first. Otherwise, the first load could already bring the new one, and
  // the return to the app would go untested.
  await page.getByRole('heading', { name: 'Ann Maree' }).waitFor();
  const change = `mutation { updateUser(input: { id: "${ann.id}", lastName: "Meadows" }) { id } }`;
  await ask(app.backend, change, {}, await accessToken(app.backend, 'ann'));
  // The page was never hidden, so the app finds it visible when this event arrives, as after a
  // real return.
  await page.evaluate(`document.dispatchEvent(new Event('visibilitychange'))`);
  await page.getByRole('heading', { name: 'Ann Meadows' }).waitFor();
});
