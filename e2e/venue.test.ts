/*
 * Checks what a venue page shows and what can be done there: its sections, following, the menu,
 * reviews, booking, opening hours and offers. Most tests arrive through `open`, which returns once
 * the heading is there; details may still be loading then, so each test waits for the element or
 * answer it needs next. Parameters in the address choose the user and can ask for an action on
 * arrival. What a user has done outlives a page load, which the test for following relies on when
 * it opens the same venue again.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

const venuePage = () => app.page.locator('entity').last();
const heart = () => venuePage().locator('.top-row').getByRole('button', { name: 'Follow' });
const toast = (text: string) => app.page.locator('ion-toast').getByText(text);

/**
 * `query` includes its own question mark, as in `?user=ann`.
 */
async function open(venue: string, query = ''): Promise<void> {
  await app.page.goto(`/place/venue-${venue}${query}`);
  await venuePage().getByRole('heading', { level: 1 }).waitFor();
}

/**
 * Scrolls until `venue-content` has no `.unseen` element left, since titles of sections that
 * haven't been reached could be missing. The titles come in document order, whether they are
 * headings or accordion rows.
 */
async function sections(): Promise<string[]> {
  await scrollTo(app.page, 'venue-content:not(:has(.unseen))');
  return venuePage().locator('venue-content h2.section-title, ion-accordion > ion-item').allInnerTexts();
}

/**
 * `toSpliced` returns a copy, so the cases can share this list. Inserting "Zadad" at 3 puts it
 * between "Location" and "Something wrong or not working?"; "Menus" at 2 goes between "Socials"
 * and "Location".
 */
const everywhere = ['Facilities', 'Socials', 'Location', 'Something wrong or not working?'];
for (const { venue, has, book } of [
  {
    venue: 'the-blue-room',
    has: [
      ...[
        'Offers',
        'Upcoming Events',
        'Venue Features',
        'Weekly Events',
        'Before You Come',
        'What We Think',
        'Reviews',
      ],
      ...['Facilities', 'FAQs', 'Nearest Stations'],
      ...['Socials', 'Menus', 'Location', 'Zadad', 'Virtual Tour', 'Stay Safe Measures'],
      ...['Something wrong or not working?', 'Nearby Places For Before'],
    ],
    book: true,
  },
  { venue: 'quiet-hands', has: ['Upcoming Events', 'Reviews', ...everywhere.toSpliced(3, 0, 'Zadad')], book: true },
  { venue: 'kettle-crane', has: ['Offers', 'Reviews', ...everywhere.toSpliced(2, 0, 'Menus')] },
]) {
  test(`shows only the sections that ${venue} has content for`, async () => {
    await open(venue);
    const shown = await sections();
    // The Blue Room is compared up to the length of its list, so rows after "Nearby Places For
    // Before" don't matter. The others drop titles that start with "Near"; doing so here would
    // also remove "Nearest Stations".
    deepEqual(
      venue === 'the-blue-room' ? shown.slice(0, has.length) : shown.filter((title) => !/^Near/.test(title)),
      has,
    );
    // A venue without `book` in its case must have no such button.
    equal(await venuePage().getByRole('button', { name: 'Book', exact: true }).count(), book ? 1 : 0);
  });
}

test('follows and unfollows a venue with the heart', async () => {
  const { page } = app;
  const isFollowed = async (followed: boolean) =>
    venuePage().locator(`.top-row [aria-label=Follow][aria-pressed=${followed}]`).waitFor();
  // Without a user, the heart leads to the sign-up and must stay unpressed.
  await open('kettle-crane');
  await heart().click();
  await page.locator('app-signup').waitFor();
  await isFollowed(false);

  await open('kettle-crane', '?user=ann');
  // Listens before the tap so that the answer can't be missed. It is awaited before the next page
  // load, which must find the venue already followed.
  const followed = app.answerTo('subscribeToFrom');
  await heart().click();
  await isFollowed(true);
  await toast('Now following!').waitFor();
  await followed;
  // A link for subscribing must not act as a toggle: the venue is followed already and has to stay
  // so.
  await open('kettle-crane', '?type=subscribe');
  await isFollowed(true);

  await heart().click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await isFollowed(true);
  await heart().click();
  // Ending a subscription takes a confirmation, so the listener is only needed once the question
  // is on screen.
  const ended = app.answerTo('subscribeToFrom');
  await page.getByRole('button', { name: 'Unsubscribe me' }).click();
  await toast('Removed from your Subscriptions').waitFor();
  await isFollowed(false);
  await ended;

  // The heart is unpressed before the answer arrives too, so checking earlier would prove nothing.
  const asked = app.answerTo('getSubscriber');
  await open('kettle-crane');
  await asked;
  await isFollowed(false);
});

test('opens the menu from a link, even if the user record fails to load', async () => {
  const { page } = app;
  // Only requests for the user record fail; the venue and its menu still load.
  await page.route('**/graphql', (route) =>
    route.request().postData()?.includes('getUser(') ? route.fulfill({ status: 500 }) : route.fallback(),
  );
  await page.goto('/place/venue-the-blue-room?user=ann&type=menu');
  await page.locator('menu-page').getByText('Cocktails').first().waitFor();
});

test('opens the review form from a link only once, and shows the new review', async () => {
  const { page } = app;
  const form = page.locator('add-review');
  const review = 'The bread alone is worth the trip.';
  await page.goto('/place/venue-salt-ember?user=ann&type=review');
  await form.getByRole('textbox').fill(review);
  // Each aspect has its own row of stars, and all of them get four.
  for (const aspect of await form.locator('rating-stars').all()) {
    await aspect.getByRole('button', { name: '4 of 5' }).click();
  }
  await form.getByRole('button', { name: 'Save' }).click();
  await page.locator('reviews').getByText(review).waitFor();

  // Going back must not open the review form again: the form would take the tap on "Options".
  await page.goBack();
  await venuePage().locator('.top-row').getByRole('button', { name: 'Options' }).click();
  await page.locator('options-modal').waitFor();
  equal(await form.count(), 0);
});

test('opens the venue’s website on "Book" and counts it, or adds the venue to the planned day', async () => {
  const { page } = app;
  const add = venuePage().getByRole('button', { name: 'Add', exact: true });
  const book = venuePage().getByRole('button', { name: 'Book', exact: true });
  await open('salt-ember', '?user=ann');
  let bookings = 0;
  // Counts from before the first tap, so a booking counted in spite of "Cancel" would make the
  // total 2.
  page.on('request', (request) => (bookings += request.postData()?.includes('"booked"') ? 1 : 0));
  await book.click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  // The closing alert could still cover the button for the second tap.
  await page.locator('ion-alert').waitFor({ state: 'detached' });
  await book.click();
  // Listens on the whole context, because the website needn't open in this page. Both waits start
  // before "Okay" so that neither request is missed.
  const website = page.context().waitForEvent('request', (request) => request.url().includes('/book'));
  const counted = page.waitForResponse((response) => !!response.request().postData()?.includes('"booked"'));
  await page.getByRole('button', { name: 'Okay' }).click();
  equal((await website).url(), 'https://salt-and-ember.example/book');
  await counted;
  equal(bookings, 1);

  // While a day is being planned, "Add" takes the place of "Book".
  await page.evaluate(`store.setKey('planning-day-active', true)`);
  await add.waitFor();
  equal(await book.count(), 0);
  // A double tap must add the venue once: no notice about a duplicate, and a single title in the
  // stored list.
  await add.dblclick();
  await toast('Added to your day list!').waitFor();
  equal(await toast('You have already added this to your plan!').count(), 0);
  deepEqual(await page.evaluate(`store.getObject('day-plan-list').map(({ title }) => title)`), ['Salt & Ember']);
});

test('shows hours and offers in the venue’s time zone to a user in New York', async () => {
  // `open` works on `app.page`, so this relies on `newPhone` making the new page the current one.
  const page = await app.newPhone({ timezoneId: 'America/New_York' });
  await open('marigold-kitchen');
  // These times are the venue's wall clock; converted to the phone's zone they would read
  // differently.
  await page.locator('.hours', { hasText: 'Open now until 5:00 pm' }).waitFor();
  await scrollTo(page, 'offers-slider button');
  await page.locator('offers-slider').getByRole('button', { name: '20% off lunch' }).click();
  await page.locator('available-next', { hasText: /^ *Available *11:30-15:00/ }).waitFor();

  await page.goto('/tabs/tabs/places?openNow=true&lat=-33.9271&lon=18.40747');
  const card = page.locator('place-card', { hasText: 'Marigold Kitchen' });
  await card.getByRole('button', { name: 'Open until 5:00 pm' }).waitFor();
  // Only means something after the card above has appeared, as an empty list has no closed venues
  // either.
  equal(
    await page
      .locator('place-card')
      .getByRole('button', { name: /^Closed/ })
      .count(),
    0,
  );
});
