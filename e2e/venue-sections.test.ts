import { deepEqual, equal, ok } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

const modal = (selector: string) => app.page.locator(`ion-modal ${selector}`);
const tap = (name: string) => app.page.locator('entity').getByRole('button', { name }).tap();

async function open(venue: string): Promise<void> {
  const { page } = app;
  await page.addInitScript(`localStorage['CapacitorStorage.external-url-check'] = 'accepted'`);
  await page.goto(`/place/venue-${venue}?device=ios`);
  await page.locator('venue-content').waitFor();
}

/** The sections of a venue's page are drawn when they come into view. */
async function scrollTo(selector: string): Promise<void> {
  const { page } = app;
  await page.mouse.move(195, 600);
  while (!(await page.locator(selector).count())) {
    await page.mouse.wheel(0, 400);
    await page.waitForTimeout(100);
  }
}

/** The calls and pages that the phone was asked for since the last time. */
async function asked(): Promise<unknown[]> {
  const calls = `(globalThis.phoneCalls ??= []).splice(0).filter(({ name }) => /openUrl|Browser.open/.test(name))`;
  return app.page.evaluate(`${calls}.map(({ args }) => args[0].url)`);
}

test("a venue's week unfolds below today's hours, and folds again", async () => {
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
  await week.first().tap();
  await week.first().waitFor({ state: 'detached' });
});

test('a feature shows its pictures one by one, and can be booked where there is an address', async () => {
  const { page } = app;
  const sheet = modal('entity-feature-modal');
  const inFront = sheet.locator('.swiper-slide-active img');
  await open('the-blue-room');
  await scrollTo('text="The Map Room"');
  await tap('The Map Room');
  equal(await inFront.getAttribute('src'), `${app.backend.address}/public/entities/1000/gallery the blue room.jpg`);
  await touch(page, { x: 320, y: 300, byX: -250 });
  await sheet.locator('.swiper-slide-active img[src*="table the map room"]').waitFor();
  await sheet.getByRole('button', { name: 'Book Now' }).tap();
  deepEqual(await asked(), ['https://the-blue-room.example/map-room']);

  await open('otter-thistle');
  await scrollTo('text="The back garden"');
  await tap('The back garden');
  equal(await inFront.getAttribute('src'), 'assets/image/feature-placeholder.jpg');
  equal(await sheet.getByRole('button', { name: 'Book Now' }).count(), 0);
  await sheet.getByRole('button', { name: 'Cancel' }).tap();
  await sheet.waitFor({ state: 'detached' });
});

test("a link in the staff's review opens above the app", async () => {
  const sheet = modal('zelk-verified-review-modal');
  await open('the-blue-room');
  await scrollTo('text="Zelk Verified Review"');
  await app.page.locator('zelk-section', { hasText: 'What We Think' }).getByRole('button', { name: 'See All' }).tap();
  await sheet.getByRole('link', { name: 'the drinks list' }).tap();
  deepEqual(await asked(), ['https://the-blue-room.example/drinks']);
  await sheet.getByText('Thandi Abelman').waitFor();
});

test('the safety sheet leads to more about it, and calls', async () => {
  const sheet = modal('zelk-customer-safety-modal');
  await open('the-blue-room');
  const measures = app.page.locator('ion-accordion[value=safety] ion-item');
  await measures.first().tap();
  await measures.last().tap();
  await sheet.getByText('A lit waiting area at the door').waitFor();
  await sheet.getByText('https://the-blue-room.example/safety').tap();
  await sheet.getByRole('button', { name: 'Call 888' }).tap();
  deepEqual(await asked(), ['https://the-blue-room.example/safety', 'tel:888']);
});

test('a section is made when it is scrolled into view, and stays', async () => {
  const { page } = app;
  const nearby = page.locator('entity-slider');
  await open('the-blue-room');
  await page.waitForTimeout(300);
  equal(await nearby.count(), 0);
  await scrollTo('entity-slider');
  await page.evaluate(`document.querySelector('entity ion-content').scrollToTop()`);
  await page.waitForTimeout(300);
  ok(await nearby.count());
});

test('a long text opens and closes with a tap on it or on its last line', async () => {
  await open('the-blue-room');
  const text = app.page.locator('read-more');
  const more = text.getByRole('button', { name: 'Read more' });
  const less = text.getByRole('button', { name: 'Read less' });
  await more.tap();
  await less.waitFor();
  await text.locator('p').tap();
  await more.waitFor();
  await text.locator('p').tap();
  await less.tap();
  await more.waitFor();
});

test('the gallery begins with the tapped picture, or has all in their order', async () => {
  const { page } = app;
  await open('the-blue-room');
  const grid = page.locator('image-grid');
  const gallery = page.locator('image-gallery');
  const scenes = async () => {
    await gallery.locator('img').first().waitFor();
    const addresses = await gallery.locator('img').evaluateAll((images) => images.map((image) => image.src));
    return addresses.map((address) => /entities\/(\w+)/.exec(address)?.[1]);
  };

  await scrollTo('image-grid');
  await grid.getByRole('button', { name: 'Image 2 of 5' }).tap();
  deepEqual(await scenes(), ['bistro', 'cocktail', 'stage', 'table', 'rooftop']);
  await gallery.getByRole('button', { name: 'Cancel' }).tap();
  await gallery.waitFor({ state: 'detached' });

  await grid.getByRole('button', { name: 'See All' }).tap();
  deepEqual(await scenes(), ['cocktail', 'bistro', 'stage', 'table', 'rooftop']);
});

test('a tap plays the video, the next one pauses it', async () => {
  await open('the-blue-room');
  await scrollTo('video-embed');
  const video = app.page.locator('video-embed');
  const isPaused = () => video.locator('video').evaluate((player) => player.paused);
  await video.getByRole('button', { name: 'Play' }).tap();
  await video.getByRole('button', { name: 'Pause' }).waitFor();
  equal(await isPaused(), false);
  await video.getByRole('button', { name: 'Pause' }).tap();
  await video.getByRole('button', { name: 'Play' }).waitFor();
  equal(await isPaused(), true);
});

test('questions are searched, and open and close one by one', async () => {
  const { page } = app;
  await open('the-blue-room');
  const section = page.locator('ion-accordion[value=faqs] ion-item');
  await section.first().tap();
  await section.last().tap();
  const questions = modal('faq-modal').locator('expandable-item');
  const food = questions.filter({ hasText: 'Is there food?' });
  const dog = questions.filter({ hasText: 'May I bring my dog?' });
  const isOpen = (expanded: boolean) => ({ expanded });
  await food.getByRole('button', isOpen(false)).tap();
  await dog.getByRole('button', isOpen(false)).tap();
  await food.getByText('Small plates until eleven').tap();
  await food.getByRole('button', isOpen(false)).waitFor();
  await dog.getByRole('button', isOpen(true)).waitFor();

  const field = modal('faq-modal').getByRole('searchbox');
  await field.fill('PIANO');
  await food.waitFor({ state: 'detached' });
  deepEqual(await questions.getByRole('button').allInnerTexts(), ['May I bring my dog?', 'Who plays the piano?']);
  await field.fill('');
  await food.waitFor();
  equal(await questions.count(), 7);
});

test('all features are listed, and a tap on one tells more about it', async () => {
  await open('the-blue-room');
  await scrollTo('text="Venue Features"');
  await app.page.locator('zelk-section', { hasText: 'Venue Features' }).getByRole('button', { name: 'See All' }).tap();
  await modal('list-modal').getByText('Three drinks, two hours').tap();
  await modal('entity-feature-modal').getByRole('heading', { name: 'Cocktail class' }).waitFor();
});

test('a list answers with the record that was picked, and with nothing else', async () => {
  const { page } = app;
  await page.goto('/tabs');
  const list = [{ title: 'The Map Room', bookUrl: 'https://the-blue-room.example/map-room' }];
  await app.openModal('list-modal', { list, showViewButton: true }, 'large-overlay-modal');
  await modal('list-modal').getByRole('heading', { name: 'The Map Room' }).tap();
  await modal('list-modal').getByRole('button', { name: 'Book' }).tap();
  await page.locator('ion-alert').getByRole('button', { name: 'Cancel' }).tap();
  await page.locator('ion-alert').waitFor({ state: 'detached' });
  await modal('list-modal').getByRole('button', { name: 'View' }).tap();
  await modal('list-modal').waitFor({ state: 'detached' });
  deepEqual(await page.evaluate('answer'), list[0]);
});
