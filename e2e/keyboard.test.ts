/*
 * Uses the app by keyboard and checks where the focus goes: back to its origin after a page
 * closes, on to a neighbour after a deletion, and around inside a picker. Other tests check that
 * keys scroll, switch tabs and move rows. The tests wait for the focus with "inFocus" before they
 * go on, because the app moves it after animations and requests. Where the focus must survive a
 * save, the answer is held back until the state in between has been seen.
 */
import { deepEqual, equal, ok } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const inFocus = (selector: string) => app.page.locator(`${selector}:focus`).waitFor();

test('returns the focus to the button that opened a page, and closes a question on Escape', async () => {
  const { page } = app;
  await page.goto('/user-saved-places/list-mum-and-dad?user=ann');
  // Focuses the button for the photo and moves on by one, to the control that opens the place.
  await page.getByRole('button', { name: 'Change photo of Casa Lumen' }).press('Tab');
  await page.keyboard.press('Enter');
  await page.locator('user-saved-places').waitFor({ state: 'hidden' });
  const share = page.locator('entity ion-content').getByRole('button', { name: 'Share' }).first();
  await share.press('Enter');
  const question = page.locator('ion-alert');
  await question.getByText('Casa Lumen').first().waitFor();
  await page.keyboard.press('Escape');
  await question.waitFor({ state: 'detached' });
  await page.goBack();
  // Shows that the focus is back on the control that opened the page, not at the top of the list.
  await inFocus('button:has-text("Casa Lumen")');
  // The focus must be visible, too: a user of the keyboard needs the outline to find it.
  equal(await page.evaluate('getComputedStyle(document.activeElement).outlineStyle'), 'solid');
});

test('scrolls the focused row above the tab bar', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/settings-list?user=ann');
  const row = page.locator('ion-item', { hasText: 'Cookie Policy' });
  // Starts one row earlier, so that the focus arrives by a real press of Tab, as it would for a
  // user.
  await page.locator('ion-item', { hasText: 'Privacy Policy' }).locator('button').focus();
  await page.keyboard.press('Tab');
  await inFocus('ion-item');
  const [focused, tabs] = [await row.boundingBox(), await page.locator('ion-tab-bar').boundingBox()];
  // The row's lower edge may be at most one pixel below the top of the tab bar, which allows for
  // rounding.
  ok(focused && tabs && focused.y + focused.height <= tabs.y + 1);
});

test('scrolls a page by keys before the user has clicked anything in it', async () => {
  const { page } = app;
  // Presses the key until the page has scrolled. The flag also changes if the wait fails, so the
  // loop ends in either case, and the last line then passes the failure on.
  const scroll = async (key: string, isScrolled: string) => {
    let isWaiting = true;
    const scrolled = page.waitForFunction(isScrolled).finally(() => (isWaiting = false));
    // The first press may only load the code for this.
    while (isWaiting) await page.keyboard.press(key);
    await scrolled;
  };
  await page.goto('/place/venue-the-blue-room');
  await page.getByRole('heading', { name: 'The Blue Room' }).waitFor();
  await scroll('PageDown', `document.querySelector('entity h1').getBoundingClientRect().top < 0`);

  // In a toast, the key still presses the button.
  await page.evaluate(`void utils.showToast('Saved')`);
  const toast = page.locator('ion-toast');
  await toast.getByRole('button').press('Space');
  await toast.waitFor({ state: 'detached' });

  await page.goto('/tabs/tabs/places');
  await page.locator('place-card').first().waitFor();
  // The top of the list moves above the window once the page has scrolled, which makes it
  // negative.
  await scroll('Space', `document.querySelector('cdk-virtual-scroll-viewport').getBoundingClientRect().top < 0`);

  // On this page, the focused title is above the area that scrolls.
  await page.goto('/tickets?user=ann');
  await page.locator('own-tickets ion-item').first().click();
  await inFocus('ion-title');
  // The scrolling element is inside the shadow root, and is the active one there if it has the
  // focus. Its scrollTop ends the wait as soon as it is above 0.
  await scroll(
    'PageDown',
    `document.querySelector('individual-ticket ion-content').shadowRoot.activeElement?.scrollTop`,
  );
});

test('reopens a tab from the keyboard at the page where the user left it', async () => {
  const { page } = app;
  // Holds the key down until the new page is there, so that its release happens after the change.
  // That release must not set off anything more.
  const open = async (tab: string, path: string) => {
    await page.getByRole('tab', { name: tab }).focus();
    await page.keyboard.down('Enter');
    await page.waitForURL(`**/${path}`);
    await page.keyboard.up('Enter');
  };
  await page.goto('/tabs?user=ann');
  await open('Profile', 'account');
  await page.getByRole('button', { name: 'Your Bookings' }).press('Enter');
  await page.waitForURL('**/bookings');
  await open('Places', 'places');
  // The tab returns to the bookings, where the user left it, and not to the account page.
  await open('Profile', 'bookings');
  await open('Discover', 'discover');
  // The same again after a visit to another tab, now with the bookings reached through the tab
  // itself.
  await open('Profile', 'bookings');
});

test('opens a large picture from the keyboard, and focuses photos that were not visible yet', async () => {
  const { page } = app;
  await page.goto('/event/event-punchlines/DEFAULT');
  await page.getByRole('button', { name: 'Contact' }).waitFor();
  const photo = page.locator('image-grid button').first();
  // The photos are not in the document yet. Otherwise, the test would not show that the focus can
  // reach them.
  equal(await photo.count(), 0);
  // Tab on the last button before the photos makes them appear. The next Tab then moves to the
  // first photo.
  await page.locator('event-identity button').last().press('Tab');
  await photo.waitFor();
  await page.keyboard.press('Tab');
  await inFocus('image-grid button');

  await page.getByRole('button', { name: 'Venue', exact: true }).press('Enter');
  await page.locator('venue-pictures').getByRole('button').press('Enter');
  await page.getByRole('dialog', { name: 'Images' }).waitFor();
});

test('focuses the buttons that a swipe would reveal after their row, and the next row after a deletion', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/saved-items?user=ann');
  // The buttons behind the row are next in the order of focus, although no swipe has revealed
  // them.
  await page.locator('own-list-row').first().getByRole('button').first().press('Tab');
  await inFocus('ion-item-option');
  await page.keyboard.press('Enter');
  await page.getByRole('alertdialog', { name: 'Delete This List?' }).getByRole('button', { name: 'Ok' }).press('Enter');
  // The focused row no longer exists after the deletion, so the focus has to move to the list that
  // followed it.
  await inFocus('ion-item:has-text("Mum and Dad are in town")');
});

test('moves a place in a list with the arrow keys', async () => {
  const { page } = app;
  await page.goto('/user-saved-places/list-book-club?user=ann');
  const names = page.locator('place-row h2');
  await names.first().waitFor();
  const [first, second, third] = await names.allTextContents();
  // The name of the handle contains the place, not its position, so it finds the same place after
  // the move and the reload.
  const handle = page.getByRole('slider', { name: `Position of ${first}` });
  // Keeps the save open long enough to see the message about it.
  const save = await app.holdBack('UpdatePlaceCollectionEntity');
  await handle.press('ArrowDown');
  await page.getByText('Swapping...').waitFor();
  save();
  // The handle must have the focus again at its new position, so that the user can press the arrow
  // once more.
  await inFocus('ion-reorder[aria-valuetext="2"]');
  await page.reload();
  await handle.waitFor();
  deepEqual(await names.allTextContents(), [second, first, third]);
});

test('returns the focus to a control that was disabled while saving, unless the user has moved on', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/settings-list?user=ann');
  const points = page.getByRole('switch', { name: 'Reward Points' });
  // In the first round, the user waits and gets the focus back. In the second, the user goes to
  // another switch, and the focus must stay there.
  for (const next of ['Reward Points', 'Reward Claimed']) {
    const save = await app.holdBack('UpdateUser');
    await points.press('Space');
    await page.locator('ion-toggle.toggle-disabled').waitFor();
    // A disabled control loses the focus to the body. The test waits for this, since there is
    // otherwise nothing to return.
    await page.waitForFunction('document.activeElement === document.body');
    if (next === 'Reward Claimed') await page.getByRole('switch', { name: next }).focus();
    save();
    await page.locator('ion-toggle.toggle-disabled').waitFor({ state: 'detached' });
    await inFocus(`ion-toggle:has-text("${next}")`);
  }
});

test('keeps the focus inside a date picker, even while a year is chosen', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/events');
  await app.openModal('search-filter-modal', { type: 'EVENT' });
  // Once it has slid in, a modal takes the focus, even from a picker that was opened meanwhile.
  await inFocus('[role=dialog][aria-label="Filters"]');
  await page.getByRole('button', { name: 'Choose a date' }).press('Enter');
  await page.getByRole('button', { name: 'Show year picker' }).press('Enter');
  await inFocus('[aria-label="Hide year picker"]');
  // Tab goes from the button to the columns for month and year, which act as sliders.
  for (const column of ['month', 'year']) {
    await page.keyboard.press('Tab');
    await inFocus(`[role=slider][aria-label="Select a ${column}"]`);
  }
  // After the last control of the picker, the focus returns to the picker. To which control depends on whether a toast
  // is open.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
  // Accepts any control inside the picker, but not one in the filters behind it.
  await page.locator('ion-datetime:focus-within').waitFor();
});
