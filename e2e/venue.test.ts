import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import type { Route } from 'playwright-core';
import { useApp } from './app.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

const venuePage = () => app.page.locator('entity').last();
const heart = () => venuePage().locator('.top-row').getByRole('button', { name: 'Follow' });
const toast = (text: string) => app.page.locator('ion-toast').getByText(text);

async function open(venue: string, query = ''): Promise<void> {
  await app.page.goto(`/place/venue-${venue}${query}`);
  await venuePage().getByRole('heading', { level: 1 }).waitFor();
}

async function sections(): Promise<string[]> {
  await scrollTo(app.page, 'venue-content:not(:has(.unseen))');
  return venuePage().locator('venue-content h2.section-title, ion-accordion > ion-item').allInnerTexts();
}

for (const { from, path, card, name } of [
  { from: 'the list', path: '/tabs/tabs/places', card: 'place-card', name: 'h2' },
  { from: 'a row of venues nearby', path: '/place/venue-the-blue-room', card: 'entity-slider a', name: 'strong' },
]) {
  test(`a tap on a card in ${from} shows the venue at once, then everything`, async () => {
    const { page } = app;
    await page.goto(path);
    await page.locator('place-card, venue-content').first().waitFor();
    await scrollTo(page, `${card} ${name}`);
    const first = page.locator(card).first();
    const title = await first.locator(name).innerText();
    const answer = await app.holdBack('getEntity');
    await first.click();
    await venuePage().getByRole('heading', { name: title, level: 1 }).waitFor();
    equal(await venuePage().locator('venue-content').count(), 0);
    answer();
    await venuePage().locator('venue-quick-links').waitFor();
  });
}

test('the bar comes once the page is scrolled by 50 px, and leads back', async () => {
  await open('salt-ember');
  const bar = venuePage().locator('ion-header');
  for (const [position, opacity] of [
    [49, '0'],
    [50, '1'],
    [0, '0'],
    [200, '1'],
  ]) {
    await app.page.evaluate(`new Promise(async (drawn) => {
      const area = await document.querySelector('entity ion-content').getScrollElement();
      area.addEventListener('scroll', () => requestAnimationFrame(() => setTimeout(drawn)), { once: true });
      area.scrollTo(0, ${position});
    })`);
    equal(await bar.evaluate((header) => header.style.opacity), opacity);
  }
  await bar.getByRole('button', { name: 'back' }).click();
  await app.page.waitForURL('**/places');
});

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
  test(`${venue} shows what it has, and nothing else`, async () => {
    await open(venue);
    const shown = await sections();
    deepEqual(
      venue === 'the-blue-room' ? shown.slice(0, has.length) : shown.filter((title) => !/^Near/.test(title)),
      has,
    );
    equal(await venuePage().getByRole('button', { name: 'Book', exact: true }).count(), book ? 1 : 0);
  });
}

test('the heart follows a venue and lets it go', async () => {
  const { page } = app;
  const isFollowed = async (followed: boolean) =>
    venuePage().locator(`.top-row [aria-label=Follow][aria-pressed=${followed}]`).waitFor();
  await open('kettle-crane');
  await heart().click();
  await page.locator('app-signup').waitFor();
  await isFollowed(false);

  await open('kettle-crane', '?user=ann');
  await heart().click();
  await isFollowed(true);
  await toast('Now following!').waitFor();
  await open('kettle-crane', '?type=subscribe');
  await isFollowed(true);

  await heart().click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await isFollowed(true);
  await heart().click();
  await page.getByRole('button', { name: 'Unsubscribe me' }).click();
  await toast('Removed from your Subscriptions').waitFor();
  await isFollowed(false);

  const asked = page.waitForResponse((response) => !!response.request().postData()?.includes('getSubscriber('));
  await open('kettle-crane');
  await asked;
  await isFollowed(false);
});

test('a venue that is gone leads back, also when the app was opened with it', async () => {
  const { page } = app;
  const gone = "We couldn't find this place on Zelk!";
  await page.goto('/tabs?user=ann&open=https://zelk-trovane.example/share/place?id=venue-the-last-ferry');
  await toast(gone).waitFor();
  await page.waitForURL('**/tabs/tabs/discover');
  equal(await toast(gone).count(), 1);

  await page.goto('/place/nowhere');
  await toast(gone).waitFor();
  await page.waitForURL('**/tabs/tabs/places');
});

test('a venue that the user has left while it was loading does nothing any more', async () => {
  const { page } = app;
  const cards = page.locator('place-card');
  await page.goto('/tabs/tabs/places');
  await cards.nth(1).waitFor();
  let slow: Route | undefined;
  await page.route('**/graphql', (route) => {
    if (slow || !route.request().postData()?.includes('getEntity(')) return route.fallback();
    slow = route;
  });
  const asked = page.waitForRequest((request) => !!request.postData()?.includes('getEntity('));
  await cards.first().getByRole('heading').click();
  await asked;
  await page.goBack();
  await venuePage().waitFor({ state: 'detached' });

  await cards.nth(1).getByRole('heading').click();
  await venuePage().locator('venue-quick-links').waitFor();
  const address = page.url();
  await slow!.fulfill({ json: { data: { getEntity: null } } });
  await venuePage().locator('.top-row').getByRole('button', { name: 'Options' }).click();
  await page.locator('options-modal').waitFor();
  equal(page.url(), address);
  equal(await toast("We couldn't find this place").count(), 0);
});

test('each opening of a venue is a page of its own, at its top, and the way back leads through all of them', async () => {
  const { page } = app;
  const [blue, ember] = ['The Blue Room', 'Salt & Ember'];
  const items = [
    { id: 'venue-the-blue-room', title: blue },
    { id: 'venue-salt-ember', title: ember },
  ];
  await page.route('**/graphql', (route) =>
    route.request().postData()?.includes('searchElasticPlaces(')
      ? route.fulfill({ json: { data: { searchElasticPlaces: { items, nextToken: null } } } })
      : route.fallback(),
  );
  const pages = page.locator('entity');
  await open('the-blue-room');
  for (const [index, title] of [ember, blue].entries()) {
    const latest = `document.querySelector('entity:last-of-type`;
    await page.waitForFunction(
      `${latest} entity-slider a') || void ${latest} zelk-section .unseen')?.scrollIntoView()`,
    );
    await pages.nth(index).locator('entity-slider a', { hasText: title }).first().click();
    await pages
      .nth(index + 1)
      .getByRole('heading', { name: title, level: 1 })
      .waitFor();
  }
  const scrolled = `document.querySelector('entity:last-of-type ion-content').getScrollElement().then((area) => area.scrollTop)`;
  equal(await page.evaluate(scrolled), 0);
  await page.goBack();
  await pages.nth(2).waitFor({ state: 'detached' });
  await pages.nth(1).getByRole('heading', { name: ember, level: 1 }).waitFor();
  await page.goBack();
  await pages.nth(1).waitFor({ state: 'detached' });
  await pages.first().getByRole('heading', { name: blue, level: 1 }).waitFor();
});

test('a link to the menu opens it also while the record of the user is missing', async () => {
  const { page } = app;
  await page.route('**/graphql', (route) =>
    route.request().postData()?.includes('getUser(') ? route.fulfill({ status: 500 }) : route.fallback(),
  );
  await page.goto('/place/venue-the-blue-room?user=ann&type=menu');
  await page.locator('menu-page').getByText('Cocktails').first().waitFor();
});

test("the phone's status bar is legible on the pictures, on the modals above and on the pages around", async () => {
  const { page } = app;
  const isStyled = (style: string) =>
    page.waitForFunction(
      `globalThis.phoneCalls?.findLast(({ name }) => name === 'StatusBar.setStyle')?.args[0].style === '${style}'`,
    );
  await page.goto('/tabs/tabs/places?device=ios');
  await page.locator('place-card').first().waitFor();
  await isStyled('LIGHT');
  await page.waitForFunction('globalThis.utils');
  await page.evaluate(`void utils.openModal('search', {}, undefined, document.querySelector('ion-tabs'))`);
  await isStyled('DARK'); // black lies behind a card
  await page.evaluate('utils.closeModal()');
  await isStyled('LIGHT');
  await page.locator('place-card').first().click();
  await isStyled('DARK');

  await app.openModal('search');
  await isStyled('LIGHT');
  await app.openModal('zelk-venue-criteria');
  await isStyled('DARK');
  await page.evaluate('utils.closeModal()');
  await isStyled('LIGHT');
  await page.evaluate('utils.closeModal()');
  await isStyled('DARK');
  await page.goBack();
  await isStyled('LIGHT');
});

test('a link asks for a review once, and who writes it sees it', async () => {
  const { page } = app;
  const form = page.locator('add-review');
  const review = 'The bread alone is worth the trip.';
  await page.goto('/place/venue-salt-ember?user=ann&type=review');
  await form.getByRole('textbox').fill(review);
  for (const aspect of await form.locator('rating-stars').all()) {
    await aspect.getByRole('button', { name: '4 of 5' }).click();
  }
  await form.getByRole('button', { name: 'Save' }).click();
  await page.locator('reviews').getByText(review).waitFor();

  // The form would take the tap.
  await page.goBack();
  await venuePage().locator('.top-row').getByRole('button', { name: 'Options' }).click();
  await page.locator('options-modal').waitFor();
  equal(await form.count(), 0);
});

test("a booking leads to the venue's website and is counted; while a day is planned, the venue joins the plan instead", async () => {
  const { page } = app;
  const add = venuePage().getByRole('button', { name: 'Add', exact: true });
  const book = venuePage().getByRole('button', { name: 'Book', exact: true });
  await open('salt-ember', '?user=ann');
  let bookings = 0;
  page.on('request', (request) => (bookings += request.postData()?.includes('"booked"') ? 1 : 0));
  await book.click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await page.locator('ion-alert').waitFor({ state: 'detached' });
  await book.click();
  const website = page.context().waitForEvent('request', (request) => request.url().includes('/book'));
  const counted = page.waitForResponse((response) => !!response.request().postData()?.includes('"booked"'));
  await page.getByRole('button', { name: 'Okay' }).click();
  equal((await website).url(), 'https://salt-and-ember.example/book');
  await counted;
  equal(bookings, 1);

  await page.evaluate(`store.setKey('planning-day-active', true)`);
  await add.waitFor();
  equal(await book.count(), 0);
  await add.dblclick();
  await toast('Added to your day list!').waitFor();
  equal(await toast('You have already added this to your plan!').count(), 0);
  deepEqual(await page.evaluate(`store.getObject('day-plan-list').map(({ title }) => title)`), ['Salt & Ember']);
});
