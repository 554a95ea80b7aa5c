/*
 * Walks through the sections of a venue's page: hours, features, review, safety, pictures, video,
 * long texts and questions, and finally a list modal without a venue. Since sections are drawn
 * late, the tests call `open` first and then `scrollTo` with a selector from the section they
 * need. Controls on the page are reached with `tap` and those in sheets with `modal`, so equal
 * names do not clash. Opened links are collected in the page, and `asked` takes them out.
 */
import { deepEqual, equal, ok } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { touch } from './touch.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

const modal = (selector: string) => app.page.locator(`ion-modal ${selector}`);
const tap = (name: string) => app.page.locator('entity').getByRole('button', { name }).tap();

async function open(venue: string): Promise<void> {
  const { page } = app;
  // Init scripts run on each later load, ahead of the app's scripts. A second `open` in the same
  // test adds the script again, which just writes the same value twice.
  await page.addInitScript(`localStorage['CapacitorStorage.external-url-check'] = 'accepted'`);
  await page.goto(`/place/venue-${venue}?device=ios`);
  await page.locator('venue-content').waitFor();
}

/** Returns the links and phone numbers that the app has opened since the last call of this function. */
async function asked(): Promise<unknown[]> {
  // Creates the record if no call has been made yet, so the result is then an empty array. Taking
  // the entries out keeps a link from being counted in two checks.
  const calls = `(globalThis.phoneCalls ??= []).splice(0).filter(({ name }) => /openUrl|Browser.open/.test(name))`;
  return app.page.evaluate(`${calls}.map(({ args }) => args[0].url)`);
}

test("expands a venue's weekly opening hours on a tap, and collapses them again", async () => {
  const { page } = app;
  await open('driftwood-social');
  const week = page.locator('week-hours div');
  equal(await week.count(), 0);
  await page.locator('.hours').tap();
  await week.first().waitFor();
  deepEqual(
    (await week.allInnerTexts()).map((day) => day.replace(/\s+/g, ' ')),
    ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'].map((day) => `${day} 11am - 12am`),
  );
  equal(await page.locator('week-hours [aria-current]').count(), 1);
  // A tap on the unfolded week itself folds it, not just one on the line with today's hours.
  await week.first().tap();
  await week.first().waitFor({ state: 'detached' });
});

test('shows the pictures of a venue feature one by one, and "Book Now" only if it has a booking link', async () => {
  const { page } = app;
  const sheet = modal('entity-feature-modal');
  const inFront = sheet.locator('.swiper-slide-active img');
  await open('the-blue-room');
  await scrollTo(page, 'entity-features-list button');
  await tap('The Map Room');
  // The attribute is read as written, so the spaces in the file name are not encoded as they would
  // be in the `src` property.
  equal(await inFront.getAttribute('src'), `${app.backend.address}/public/entities/1000/gallery the blue room.jpg`);
  await touch(page, { x: 320, y: 300, byX: -250 });
  await sheet.locator('.swiper-slide-active img[src*="table the map room"]').waitFor();
  await sheet.getByRole('button', { name: 'Book Now' }).tap();
  deepEqual(await asked(), ['https://the-blue-room.example/map-room']);
  await sheet.getByRole('button', { name: 'Close' }).tap();
  // The sheet must be gone before the next taps, which go to the page beneath it.
  await sheet.waitFor({ state: 'detached' });

  await page.locator('zelk-section', { hasText: 'Venue Features' }).getByRole('button', { name: 'See All' }).tap();
  await modal('list-modal').getByText('Three drinks, two hours').tap();
  // The same sheet now has to show the feature chosen in the full list, not the one opened
  // earlier.
  await sheet.getByRole('heading', { name: 'Cocktail class' }).waitFor();

  // Loads another venue, whose feature has neither a picture nor a booking link: the placeholder
  // appears, and the button is missing.
  await open('otter-thistle');
  await scrollTo(page, 'entity-features-list button');
  await tap('The back garden');
  equal(await inFront.getAttribute('src'), 'assets/image/feature-placeholder.jpg');
  equal(await sheet.getByRole('button', { name: 'Book Now' }).count(), 0);
});

test('opens the links in the staff review and on the safety sheet', async () => {
  const { page } = app;
  const review = modal('zelk-verified-review-modal');
  const safety = modal('zelk-customer-safety-modal');
  await open('the-blue-room');
  await scrollTo(page, 'zelk-verified-review');
  await page.locator('zelk-section', { hasText: 'What We Think' }).getByRole('button', { name: 'See All' }).tap();
  await review.getByRole('link', { name: 'the drinks list' }).tap();
  deepEqual(await asked(), ['https://the-blue-room.example/drinks']);
  // Opening the link must leave the review open, so its author is still shown.
  await review.getByText('Thandi Abelman').waitFor();
  await review.getByRole('button', { name: 'Close' }).tap();
  await review.waitFor({ state: 'detached' });

  const measures = page.locator('ion-accordion[value=safety] ion-item');
  await measures.first().tap();
  await measures.last().tap();
  await safety.getByText('A lit waiting area at the door').waitFor();
  await safety.getByText('https://the-blue-room.example/safety').tap();
  await safety.getByRole('button', { name: 'Call 888' }).tap();
  // The web address and the `tel:` link are both recorded, in the order of the taps. The drinks
  // link is missing here because the earlier check took it out.
  deepEqual(await asked(), ['https://the-blue-room.example/safety', 'tel:888']);
});

test('draws a section when it scrolls into view, and keeps it: pictures, video, venues nearby', async () => {
  const { page } = app;
  const nearby = page.locator('entity-slider');
  const gallery = page.locator('image-gallery');
  // Returns a short name for each picture in the gallery, in order. It waits for the first image,
  // because `evaluateAll` would accept an empty list.
  const scenes = async () => {
    await gallery.locator('img').first().waitFor();
    const addresses = await gallery.locator('img').evaluateAll((images) => images.map((image) => image.src));
    // Takes the word after `entities/`: an address with `entities/bistro-1.jpg` would give
    // `bistro`. Without a match the result is undefined, which makes the comparison fail.
    return addresses.map((address) => /entities\/(\w+)/.exec(address)?.[1]);
  };

  await open('the-blue-room');
  await scrollTo(page, 'read-more');
  // The page has been scrolled only as far as the long text, so the venues nearby must not be
  // drawn yet.
  equal(await nearby.count(), 0);

  await scrollTo(page, 'image-grid');
  const grid = page.locator('image-grid');
  await grid.getByRole('button', { name: 'Image 2 of 5' }).tap();
  // The tapped picture comes first and the others keep their order: from cocktail, bistro, stage,
  // table, rooftop, the second one moves to the front.
  deepEqual(await scenes(), ['bistro', 'cocktail', 'stage', 'table', 'rooftop']);
  await gallery.getByRole('button', { name: 'Close' }).tap();
  await gallery.waitFor({ state: 'detached' });
  await grid.getByRole('button', { name: 'See All' }).tap();
  // "See All" picks no picture, so the gallery keeps the original order.
  deepEqual(await scenes(), ['cocktail', 'bistro', 'stage', 'table', 'rooftop']);
  await gallery.getByRole('button', { name: 'Close' }).tap();
  await gallery.waitFor({ state: 'detached' });

  await scrollTo(page, 'video-embed');
  const video = page.locator('video-embed');
  // Asks the video element itself, because the button's label could change without the video
  // playing.
  const isPaused = () => video.locator('video').evaluate((player) => player.paused);
  await video.getByRole('button', { name: 'Play' }).tap();
  await video.getByRole('button', { name: 'Pause' }).waitFor();
  equal(await isPaused(), false);
  await video.getByRole('button', { name: 'Pause' }).tap();
  await video.getByRole('button', { name: 'Play' }).waitFor();
  equal(await isPaused(), true);

  await scrollTo(page, 'entity-slider');
  // Scrolls back up, away from the venues nearby. They must stay in the DOM, or the page would
  // change its height while the user scrolls.
  await page.locator('read-more').scrollIntoViewIfNeeded();
  ok(await nearby.count());
});

test('expands and collapses a long text and the answers to questions on a tap', async () => {
  const { page } = app;
  await open('the-blue-room');
  await scrollTo(page, 'read-more');
  const text = page.locator('read-more');
  const more = text.getByRole('button', { name: 'Read more' });
  const less = text.getByRole('button', { name: 'Read less' });
  // Covers both ways to toggle, in both directions: the button expands, a tap on the text
  // collapses, another tap on the text expands, and the button collapses.
  await more.tap();
  await less.waitFor();
  await text.locator('p').tap();
  await more.waitFor();
  await text.locator('p').tap();
  await less.tap();
  await more.waitFor();

  const section = page.locator('ion-accordion[value=faqs] ion-item');
  await section.first().tap();
  await section.last().tap();
  const questions = modal('faq-modal').locator('expandable-item');
  const food = questions.filter({ hasText: 'Is there food?' });
  const dog = questions.filter({ hasText: 'May I bring my dog?' });
  // An option for `getByRole` that matches the expanded state of a button, so a locator stops
  // matching as soon as its question is toggled.
  const isOpen = (expanded: boolean) => ({ expanded });
  await food.getByRole('button', isOpen(false)).tap();
  await dog.getByRole('button', isOpen(false)).tap();
  // A tap on the answer closes its question. The dog question must stay open, which shows that the
  // questions open and close independently.
  await food.getByText('Small plates until eleven').tap();
  await food.getByRole('button', isOpen(false)).waitFor();
  await dog.getByRole('button', isOpen(true)).waitFor();

  const field = modal('faq-modal').getByRole('searchbox');
  // Capitals must match "piano" in small letters. The result also keeps the dog question, although
  // its title lacks the word.
  await field.fill('PIANO');
  // `allInnerTexts` takes what is there at once, so the filter must have taken effect first.
  await food.waitFor({ state: 'detached' });
  deepEqual(await questions.getByRole('button').allInnerTexts(), ['May I bring my dog?', 'Who plays the piano?']);
  await field.fill('');
  await food.waitFor();
  // An empty search brings back all seven questions.
  equal(await questions.count(), 7);
});

test('closes a list modal with the chosen record', async () => {
  const { page } = app;
  await page.goto('/tabs');
  const list = [{ title: 'The Map Room', bookUrl: 'https://the-blue-room.example/map-room' }];
  await app.openModal('list-modal', { list, showViewButton: true }, 'large-overlay-modal');
  await modal('list-modal').getByRole('heading', { name: 'The Map Room' }).tap();
  await modal('list-modal').getByRole('button', { name: 'Book' }).tap();
  // Cancelling the alert must leave the list open with the same record chosen, because "View" is
  // tapped next.
  await page.locator('ion-alert').getByRole('button', { name: 'Cancel' }).tap();
  await page.locator('ion-alert').waitFor({ state: 'detached' });
  await modal('list-modal').getByRole('button', { name: 'View' }).tap();
  await modal('list-modal').waitFor({ state: 'detached' });
  // Reads the global `answer` in the page. Values from there arrive as copies, so the record is
  // compared by content and not by identity.
  deepEqual(await page.evaluate('answer'), list[0]);
});
