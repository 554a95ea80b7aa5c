/*
 * Covers the sheet with which a user invites friends: its perks, its link and QR code, and what a
 * friend's sign-up brings. The small helpers find parts of the sheet on the app's current page, so
 * they follow when a test takes a new phone. Some tests also read or change records in the backend
 * directly, to check a count or to let a friend join without a second sign-up.
 */
import { deepEqual, equal, notEqual } from 'node:assert/strict';
import { test } from 'node:test';
import { create } from 'qrcode';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const sheet = () => app.page.locator('share-signup-modal');
const perks = () => sheet().locator('offers-slider');
const code = () => sheet().getByRole('img', { name: 'QR code' });
const question = () => app.page.locator('ion-alert');

/**
 * Each opening uses a double tap. With two sheets, later steps that expect a single element would
 * fail.
 */
const openSheet = () => app.page.getByRole('button', { name: 'Share to earn' }).dblclick();

/**
 * Returns the link as shown in the question, whichever answer is given. It waits until the
 * question is gone, so that the next step can reach the sheet.
 */
async function share(answer: 'Copy' | 'Cancel'): Promise<string> {
  await sheet().getByRole('button', { name: 'Share' }).dblclick();
  const link = await question().locator('.alert-message').innerText();
  await question().getByRole('button', { name: answer }).tap();
  await question().waitFor({ state: 'detached' });
  return link;
}

/** The squares of the QR code on the screen, row by row: 1 is dark, 0 is light. */
function squares(): Promise<number[]> {
  // Reads one pixel from the middle of each square. A picture 148 pixels wide has 148 / 4 = 37
  // squares, less 4 on either side makes 29. The first square is read at (0 + 4 + 0.5) * 4 = 18.
  // The values of 4 must match how the app draws the code.
  return app.page.evaluate(`(() => {
    const picture = document.querySelector('share-signup-modal img');
    const [square, margin] = [4, 4];
    const size = picture.naturalWidth / square - 2 * margin;
    const context = new OffscreenCanvas(picture.naturalWidth, picture.naturalHeight).getContext('2d');
    context.drawImage(picture, 0, 0);
    const place = (index) => (index + margin + 0.5) * square;
    return Array.from({ length: size * size }, (_, index) => {
      const [red] = context.getImageData(place(index % size), place(Math.floor(index / size)), 1, 1).data;
      return red < 128 ? 1 : 0;
    });
  })()`);
}

test('gives the user a perk once a friend signs up with their link, and counts only shared links', async () => {
  const { page } = app;
  // Gives undefined as long as there is no record of a shared link.
  const shares = async () =>
    (await storedRecords(app.backend, 'Counter')).find(({ id }) => id === 'invite#invite#shared')?.count;

  // In dark mode, too, the QR code needs dark squares on a light background: scanners expect that.
  await page.emulateMedia({ colorScheme: 'dark' });
  await page.goto('/tabs?user=ann');
  await openSheet();
  await sheet().getByRole('heading', { name: '2 Invited Zodavur' }).waitFor();
  await sheet().getByText('Next unlockable perks', { exact: true }).waitFor();
  deepEqual(await perks().locator('ion-badge').allInnerTexts(), ['3 invites', '5 invites', '10 invites']);

  const link = await share('Cancel');
  // Builds the same code from the link and compares square by square. The correction level must
  // equal the app's, since another level gives other squares.
  deepEqual(await squares(), [...create(link, { errorCorrectionLevel: 'L' }).modules.data]);
  // The link was shown but not shared, so nothing may have been counted.
  equal(await shares(), undefined);
  // Waits for the request that reports the sharing, as the count is read right after it.
  const counted = page.waitForResponse((response) => !!response.request().postData()?.includes('"shared"'));
  await share('Copy');
  await counted;
  // One, even though "Share" was tapped twice and a cancelled attempt came before.
  equal(await shares(), 1);

  const friend = await app.newPhone();
  await friend.goto(link);
  await friend.waitForURL(`**/welcome?invitedBy=${ann.id}`);
  await friend.getByRole('textbox', { name: 'Phone' }).fill('+44 7700 900321');
  await friend.keyboard.press('Enter');
  // The keys go to the focused element, so typing has to wait until the code field has the focus.
  await friend.waitForFunction(`document.activeElement.closest('ion-input-otp')`);
  await friend.keyboard.type('2468');
  await friend.getByRole('button', { name: 'Next' }).click();
  await friend.getByRole('checkbox', { name: 'I agree' }).click();
  // The perk depends on this request. Without the wait, the offers could be loaded too early.
  const joined = app.answerTo('registerInvitedSignUp', friend);
  await friend.getByRole('button', { name: 'Finish' }).click();
  await joined;

  await app.newPhone();
  await app.page.goto('/tabs/tabs/account/offers?user=ann');
  await app.page.getByText('A round of cocktails').waitFor();
});

test('counts a friend who has joined meanwhile when the sheet opens again', async () => {
  const { page } = app;
  await page.goto('/tabs?user=ann');
  await openSheet();
  const friends = sheet().getByRole('heading', { level: 1 });
  // The heading begins with the number, so parseInt turns "2 Invited ..." into 2.
  const before = parseInt(await friends.innerText(), 10);
  await sheet().getByRole('button', { name: 'close' }).click();
  await sheet().waitFor({ state: 'detached' });

  const record = (await storedRecords(app.backend, 'User')).find(({ id }) => id === ann.id);
  // The changed record is sent whole, with one more friend at the end of the list.
  const body = JSON.stringify({ ...record, invitedUsers: [...record.invitedUsers, 'noor-galant'] });
  await fetch(`${app.backend.address}/test/records/User`, { method: 'POST', body });
  await openSheet();
  await friends.getByText(String(before + 1)).waitFor();
});

test('hides perks and a link that failed to load, and retries the link with "Share"', async () => {
  const { page } = app;
  // An answer without a link lets the request succeed but leaves the sheet with nothing to show or
  // encode.
  await page.route('**/short-links*', (route) => route.fulfill({ json: {} }));
  await app.troubleNext('specialOffersByType', { answer: 'error' });
  await page.goto('/tabs?user=ann');
  await openSheet();
  await sheet().locator('ion-spinner').first().waitFor({ state: 'detached' });
  // The count does not wait, so it comes after the spinner has gone. Neither an empty slider nor a
  // broken picture may remain.
  equal(await sheet().locator('ion-spinner, offers-slider, img').count(), 0);

  await page.unroute('**/short-links*');
  // With the route removed, "Share" has to fetch the link anew. The QR code then appears as well.
  notEqual(await share('Copy'), '');
  await code().waitFor();
});

test('asks a guest to sign in before it opens the invitation', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await openSheet();
  await page.locator('app-signup').waitFor();
  equal(await sheet().count(), 0);
  await app.signIn('ann');
  await code().waitFor();
});

test('keeps the page visible to screen readers after two sheets close at the same time', async () => {
  // Allows animations, so that closing takes time and the two sheets can overlap while they close.
  const page = await app.newPhone({ reducedMotion: 'no-preference' });
  await page.goto('/tabs?user=ann');
  await openSheet();
  await code().waitFor();
  await app.openModal('zelk-venue-criteria');
  await page.locator('zelk-venue-criteria .texts').waitFor();
  // Dismisses both modals in the same step, without waiting for the first.
  await page.evaluate(`Promise.all([...document.querySelectorAll('ion-modal')].map((modal) => modal.dismiss()))`);
  // A search by role skips elements that are hidden from screen readers, so it fails if the page
  // is still marked as hidden.
  await page.getByRole('button', { name: 'Zelk Verified' }).waitFor();
});
