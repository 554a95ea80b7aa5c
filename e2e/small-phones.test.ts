/*
 * Measures the layout on small or unusual screens, with large text and with toasts. A test opens a
 * page at a given size, waits until the parts in question are there, and compares their boxes,
 * mostly through `isAbove`. Waiting first matters, since a box measured during loading or an
 * animation says nothing about the final layout.
 */
import { equal, ok } from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator } from 'playwright-core';
import { useApp } from './app.ts';

const app = useApp();

async function isAbove(upper: Locator, lower: Locator): Promise<void> {
  // The box is null for an invisible element, which fails the check instead of passing it.
  // Touching is allowed: a box at y 100 with height 40 may have its neighbour start at 140.
  const [above, below] = [await upper.boundingBox(), await lower.boundingBox()];
  ok(above && below && above.y + above.height <= below.y, `${upper} ends at the latest where ${lower} begins`);
}

test('shows the first place with its quick links above the map button', async () => {
  const page = await app.newPhone({ viewport: { width: 320, height: 568 } });
  await page.goto('/tabs/tabs/places');
  const map = page.getByRole('button', { name: 'Map View' });
  await map.waitFor();
  await isAbove(page.locator('place-card').first().locator('.links'), map);
});

test('shows a venue’s picture behind the notch, and its round buttons above the "Book" button', async () => {
  const page = await app.newPhone({ viewport: { width: 375, height: 812 } });
  // Sets the insets that a phone with a notch would report. As inline styles on the root element
  // they win over ordinary rules in style sheets, and they wait for the document because that
  // element may not exist when the script runs.
  await page.addInitScript(`addEventListener('DOMContentLoaded', () => {
    document.documentElement.style.setProperty('--ion-safe-area-top', '62px');
    document.documentElement.style.setProperty('--ion-safe-area-bottom', '34px');
  })`);
  await page.goto('/place/venue-the-blue-room');
  await page.getByText('Contact', { exact: true }).waitFor();
  // 0 means that the picture starts at the very top, and not below the inset of 62 px.
  equal((await page.locator('venue-pictures').boundingBox())?.y, 0);
  await isAbove(page.getByText('Contact', { exact: true }), page.getByRole('button', { name: 'Book', exact: true }));
});

test('shows an event’s round buttons above "Get Tickets" on a small phone, even if its name is long', async () => {
  const page = await app.newPhone({ viewport: { width: 320, height: 568 } });
  await page.goto('/event/event-harbour-lights-festival/DEFAULT?user=ann');
  await page.getByText("You're going").waitFor();
  await isAbove(page.getByText('Tables', { exact: true }), page.getByRole('button', { name: 'Get Tickets' }));
});

test('shows "Change Cover Photo" above "Add Place" on a list in landscape', async () => {
  const page = await app.newPhone({ viewport: { width: 844, height: 390 } });
  await page.goto('/user-saved-places/list-mum-and-dad?user=ann');
  const cover = page.getByRole('button', { name: 'Change Cover Photo' });
  await cover.waitFor();
  await isAbove(cover, page.getByRole('button', { name: 'Add Place' }));
});

test('balances the lines of centred text, even if the paragraph only inherits this style', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/user-transactions');
  // A range over the text yields a rectangle for each line, whereas the element itself would give
  // one box for the whole paragraph.
  const lines = await page.getByText('See where you have earned').evaluate((text) => {
    const range = text.ownerDocument.createRange();
    range.selectNodeContents(text);
    return [...range.getClientRects()].map(({ width }) => width);
  });
  equal(lines.length, 2);
  // Unbalanced text would leave a short last line: with a first line of 200 px, a second of 150
  // passes, and one of 130 fails, as the limit is 140.
  ok(lines[1]! > 0.7 * lines[0]!, `The lines are ${lines.join(' and ')} px long`);
});

test('leaves room for the date of tickets beside "SOLD OUT", even with large text', async () => {
  const page = await app.newPhone({ viewport: { width: 320, height: 568 } });
  await page.goto('/event/repeat-event-open-stage/REPEAT?user=ann');
  // Doubles the sizes that depend on the root font size. It is added after loading, as the style
  // belongs to the current document only.
  await page.addStyleTag({ content: 'html { font-size: 200% }' });
  await page.getByRole('button', { name: 'Get Tickets' }).click();
  const row = page.locator('date-row > button');
  await row.getByText('SOLD OUT').waitFor();
  const [inside, around] = [await row.locator('b').boundingBox(), await row.boundingBox()];
  ok(inside && around && inside.width > around.width / 2, 'The date is as wide as half its row');
});

test('shows "Get tickets" as wide as its line if large text moves it below the price', async () => {
  const { page } = app;
  await page.goto('/event/event-smoke-fire-supper/DEFAULT?user=ann');
  await page.addStyleTag({ content: 'html { font-size: 200% }' });
  await page.getByRole('button', { name: 'Get Tickets', exact: true }).click();
  await page.getByRole('button', { name: 'One more A seat at the table' }).click();
  const button = page.getByRole('button', { name: 'Get tickets', exact: true });
  await isAbove(page.locator('buy-tickets ion-footer b'), button);
  const [inside, around] = [await button.boundingBox(), await page.locator('buy-tickets ion-footer').boundingBox()];
  // The gaps to the left and right of the button. In a footer 390 px wide, a button at 16 with
  // width 358 leaves 16 on both sides; a narrower one at the same place would leave more on the
  // right.
  const edges = [inside!.x - around!.x, around!.x + around!.width - inside!.x - inside!.width];
  equal(edges[0], edges[1]);
});

test('shows a toast above the controls of the intro and the welcome page', async () => {
  const page = await app.newPhone({ viewport: { width: 320, height: 568 } });
  // Being offline makes the app show a notice by itself, so the test needn't trigger a toast.
  await app.startOffline();
  const notice = page.locator('ion-toast .toast-wrapper');
  await page.goto('/guide');
  await isAbove(notice, page.getByRole('button', { name: 'Skip' }));
  await page.goto('/welcome');
  await notice.waitFor();
  await isAbove(notice, page.getByRole('textbox', { name: 'Phone' }));
});

test('shows a toast above the "Book" button, even while a modal slides away', async () => {
  // The slide has to be really animated here, so the page must not be told to reduce motion.
  const page = await app.newPhone({ reducedMotion: 'no-preference' });
  await page.goto('/place/venue-the-blue-room');
  await app.openModal('search-filter-modal', { type: 'ENTITY' });
  const footer = page.locator('ion-modal ion-footer');
  // A trial click only waits until the button could be clicked, which includes that it has stopped
  // moving. The position measured next is thus the resting one.
  await footer.getByRole('button').first().click({ trial: true });
  const place = (await footer.boundingBox())!.y;

  const animations = await page.context().newCDPSession(page);
  await animations.send('Animation.enable');
  // Plays animations at a twentieth of their speed: a slide of 300 ms would take 6 seconds, time
  // enough to show the toast in the middle of it.
  await animations.send('Animation.setPlaybackRate', { playbackRate: 0.05 });
  await page.evaluate('void utils.closeModal()');
  // Polls until the footer has moved down more than 50 px short of nothing, that is, at least 50
  // px from rest, so the modal is certainly closing but still there.
  while ((await footer.boundingBox())!.y < place + 50);
  await page.evaluate(`void utils.showToast('Saved')`);
  await page.locator('ion-toast').waitFor({ state: 'attached' });
  await animations.send('Animation.setPlaybackRate', { playbackRate: 1 });
  // Measures only after the modal is gone, when the toast has to clear the page's own button and
  // not the footer that slid away.
  await footer.waitFor({ state: 'detached' });
  await isAbove(page.locator('ion-toast .toast-wrapper'), page.getByRole('button', { name: 'Book', exact: true }));
});
