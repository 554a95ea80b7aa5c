/*
 * Opens menus from the cards in the places tab and checks each form a menu can take: a page with
 * sections, printed pictures, external addresses, an empty menu and one that fails to load.
 * `openMenu` brings the wanted venue to the top by moving the user there, then taps its menu
 * button. Where that tap, or a later choice, leads outside the app, `openedAddress` wraps it and
 * returns the address of the new window.
 */
import { deepEqual, equal, match } from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

beforeEach(async () => {
  // Set on the context and not on the page, because external menus open in a new window that a
  // route of the page wouldn't cover. The empty answers keep the tests independent of real
  // websites and files.
  await app.page.context().route(/\/websites\/|\.pdf$/, (route) => route.fulfill({ body: '' }));
  // Runs before the app's own scripts on every load, so the app finds the question about external
  // addresses already answered.
  await app.page.addInitScript(`localStorage['CapacitorStorage.external-url-check'] = 'accepted'`);
});

/**
 * Taps the menu link on a venue's card in the places tab. The user's position is set to the venue, so that its card
 * comes first.
 */
async function openMenu(venue: string): Promise<void> {
  const { page, backend } = app;
  const records = await fetch(`${backend.address}/test/records/Entity`);
  const venues = (await records.json()) as { title: string; location: { lat: number; lon: number } }[];
  // The title has to match a demo record exactly. Otherwise, reading the location throws here,
  // before any page is opened.
  const { lat, lon } = venues.find(({ title }) => title === venue)!.location;
  await page.context().setGeolocation({ latitude: lat, longitude: lon });
  await page.goto('/tabs/tabs/places');
  const card = page.locator('place-card', { has: page.getByRole('heading', { name: venue, exact: true }) });
  await card.getByRole('button', { name: 'Menu', exact: true }).click();
}

async function openedAddress(act: () => Promise<unknown>): Promise<string> {
  // Waits for the window while the action runs. If the wait began afterwards, a window opened
  // during the action would be missed.
  const [opened] = await Promise.all([app.page.waitForEvent('popup'), act()]);
  // A new window can start out blank, so its address is read only after it has reached a real one.
  await opened.waitForURL(/http/);
  const address = opened.url();
  await opened.close();
  return address;
}

test('jumps to a section of the menu, searches the menu, and shows the details of a drink', async () => {
  const { page } = app;
  await openMenu('The Blue Room');
  const menu = page.locator('menu-page');
  const marked = (title: string) => menu.locator('section-tabs [aria-current]', { hasText: title }).waitFor();
  await menu.getByText('The Bar List').waitFor();
  await marked('Cocktails');

  await menu.getByRole('button', { name: 'Snacks' }).click();
  await marked('Snacks');
  // The wheel scrolls whatever is under the mouse, so the mouse first has to be over the list.
  // Scrolling up by 2000 pixels returns to the first section, and the marked tab has to follow.
  await menu.getByText('Anchovy toast').hover();
  await page.mouse.wheel(0, -2000);
  await marked('Cocktails');

  await menu.getByRole('button', { name: 'Search' }).click();
  await menu.getByRole('searchbox').fill('brewed sharp');
  // `allInnerTexts` doesn't wait, so the list must have been filtered before it is read. The
  // search words aren't in the name of the drink found, which shows that the search covers more
  // than names.
  await menu.getByText('Blue Hour').waitFor({ state: 'detached' });
  deepEqual(await menu.locator('h3').allInnerTexts(), ['Ginger beer']);
  await menu.locator('ion-searchbar').getByText('Cancel').click();

  await menu.getByText('Blue Hour').click();
  const drink = page.locator('menu-modal');
  await drink.getByText('R 121.00').waitFor();
  await drink.getByRole('button', { name: 'Back' }).click();
  await drink.waitFor({ state: 'detached' });
  // Going back from the drink must close only its details and leave the menu open.
  equal(await menu.count(), 1);
});

test('opens printed menus in the picture gallery', async () => {
  const { page } = app;
  await openMenu('Salt & Ember');
  await page.getByText('Image 1 of 3').waitFor();
  match((await page.locator('image-gallery img').first().getAttribute('src')) ?? '', /\/menu\/menu salt and ember/);
});

test('opens a single external menu directly, and offers a choice of several', async () => {
  const { page } = app;
  // A single external menu opens on the tap on the card, so the whole of `openMenu` is the action
  // to watch. With several, the window opens only after a choice.
  match(await openedAddress(() => openMenu('Marigold Kitchen')), /marigold-kitchen.*\/menu$/);

  await openMenu('The Old Signal House');
  await page.getByText('Choose a menu to view...').waitFor();
  deepEqual(await page.locator('ion-action-sheet button').allInnerTexts(), ['Lunch', 'Dinner']);
  match(await openedAddress(() => page.getByRole('button', { name: 'Dinner' }).click()), /signal-house.*\/dinner$/);

  await openMenu('Kettle & Crane');
  const beans = page.getByRole('button', { name: 'Beans to take home' });
  match(await openedAddress(() => beans.click()), /\/public\/menu\/kettle-and-crane-beans\.pdf$/);
});

test('closes an empty menu with a single toast', async () => {
  const { page } = app;
  const toast = page.getByText("Looks like this menu isn't quite ready yet!");
  await openMenu('Plum Tree Bakery');
  await toast.waitFor();
  // Counted while the toast is showing, so a second one from the same empty menu would be noticed.
  equal(await toast.count(), 1);
  await page.getByText('Empty Menu!').waitFor();
  await page.locator('menu-page').waitFor({ state: 'detached' });
});

test('closes a menu that fails to load', async () => {
  const { page } = app;
  // Has to come before the menu is opened, because it affects the next such request.
  await app.troubleNext('getEntity', { answer: 'error' });
  await openMenu('The Blue Room');
  await page.getByText('Oooops!').waitFor();
  await page.locator('menu-page').waitFor({ state: 'detached' });
});
