/*
 * Saves venues to lists through the picker, which opens from cards, venue pages or a link with
 * `type=list`. The helpers look into `app.page` when called, so they also work on a phone that a
 * test has just opened. Faults are arranged before the tap that sends the request: `troubleNext`
 * spoils the next answer, and `holdBack` returns a function that releases it. Where the screen
 * alone proves too little, the tests read the backend's records.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const picker = () => app.page.locator('user-list-modal');
const row = (title: string) => picker().locator('ion-item', { hasText: title });
const toast = (text: string) => app.page.locator('ion-toast').getByText(text);

async function nameList(title: string): Promise<void> {
  await app.page.getByPlaceholder('List name...').fill(title);
  await app.page.keyboard.press('Enter');
}

test('saves a venue to an existing and to a new list, and opens the new one from the toast', async () => {
  const { page, backend } = app;
  await page.goto('/tabs/tabs/places?user=ann');
  const card = page.locator('place-card').first();
  const name = (await card.getByRole('heading').textContent())!.trim();
  const save = () => card.getByRole('button', { name: 'Save' }).click();

  await save();
  await row('Someday').click();
  await toast(`Added ${name}!`).waitFor();
  // `picker()` would also match the old sheet while it closes, so wait for it to go before opening
  // the next one.
  await picker().waitFor({ state: 'detached' });

  await save();
  await row('Someday').getByText('1 Place').waitFor();
  await row('Add to a new list').click();
  // The response is lost: a retry must not create a second list.
  await app.troubleNext('createPlaceCollection', { answer: 'lost' });
  await nameList('Rainy days');
  await toast(`Added ${name} to your new list!`).waitFor();
  await page.getByRole('button', { name: 'Go', exact: true }).click();
  await page.locator('user-saved-places').getByText(name).first().waitFor();
  // The comparison covers the number of lists too: a retry that created a second one would give a
  // second entry here.
  const lists = (await storedRecords(backend, 'PlaceCollection')).filter(({ title }) => title === 'Rainy days');
  deepEqual(
    lists.map(({ username }) => username),
    ['rainy-days'],
  );

  // After a restart, the button on the map's sheet shows that the venue is saved.
  await page.goto('/tabs/tabs/places');
  await card.waitFor();
  // The sheet is opened with the stored record, found by the title that was read from the card.
  const venue = (await storedRecords(backend, 'Entity')).find(({ title }) => title === name);
  await app.openModal('event-summary', { entity: venue }, 'auto-height ios-slide-modal');
  await page.locator('add-to-list-button [aria-pressed=true]').waitFor();
});

test('asks a guest to sign in before saving a venue, and then to choose a list', async () => {
  const places = [
    { at: '/tabs/tabs/places', save: 'Save' },
    { at: '/tabs/tabs/slider', save: 'List' },
    { at: '/place/venue-kettle-crane', save: 'Save' },
  ];
  for (const { at, save } of places) {
    // A new phone per address, since the sign-in of the previous round would otherwise skip the
    // step under test.
    const page = await app.newPhone();
    await page.goto(at);
    await page.getByRole('button', { name: save, exact: true }).first().click();
    await app.signIn('ann');
    await row('Someday').waitFor();
    equal(new URL(page.url()).pathname, at);
  }
});

test('opens no lists after a sign-in if a link has opened another page meanwhile', async () => {
  const { page } = app;
  await page.goto('/place/venue-kettle-crane');
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  // `GetUser` is held back so that the link opens between two steps of the sign-in:
  // `authenticated` is set, but the user isn't loaded yet. `answer` then lets the sign-in finish
  // on the other page.
  const answer = await app.holdBack('GetUser');
  await app.signIn('ann');
  await page.waitForFunction(`store.getKey('authenticated')`);
  await page.evaluate(`void openLink('https://zelk-trovane.example/share/place?id=venue-the-blue-room')`);
  answer();
  await page.waitForURL('**/venue-the-blue-room');
  await page.locator('app-signup').waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'Follow', pressed: true }).first().waitFor();
  // `count` doesn't wait, so it comes after signs that the sign-in is complete: the form is gone,
  // and a pressed Follow button is shown.
  equal(await picker().count(), 0);
});

test('shows a toast if a venue or a list can’t be saved', async () => {
  const { page } = app;
  await page.goto('/place/venue-the-blue-room?type=list&user=ann');
  await app.troubleNext('createPlaceCollectionEntity', { answer: 'error' });
  await row('Someday').click();
  await toast("We couldn't add this place to your list.").waitFor();
  await picker().waitFor({ state: 'detached' });

  const newList = async () => {
    // No venue is passed here, so the list created at the end shows 0 Places.
    await app.openModal('user-list-modal', {}, 'large-overlay-modal');
    await picker().getByRole('button', { name: 'Create List' }).click();
  };
  await newList();
  await app.troubleNext('createPlaceCollection', { answer: 'error' });
  await nameList('Rainy days');
  await picker().waitFor({ state: 'detached' });
  // The form still contains the title after the failure.
  await newList();
  // No `fill` comes before this tap: the title left from the failed attempt is what gets sent.
  await page.getByRole('button', { name: 'Ok', exact: true }).click();
  await row('Rainy days').getByText('0 Places').waitFor();
});

test('leads back to the list after a venue was opened from it', async () => {
  const { page } = app;
  const goBack = () => page.evaluate(`document.dispatchEvent(new Event('backbutton'))`);
  const list = page.locator('user-saved-places');
  await page.goto('/place/venue-casa-lumen?type=list&user=ann&device=android');
  await row('Book club suppers').click();
  // The double click must open the list once: the two steps back below lead from the venue to the
  // list, and from there to the first page. A second copy of the list would need a third step.
  await page.getByRole('button', { name: 'Go', exact: true }).dblclick();
  await page.locator('place-row').getByText('Casa Lumen').click();
  // The URL changes before the venue's page opens. Wait for that page: going back earlier would leave the list instead
  // of the venue.
  await list.waitFor({ state: 'hidden' });
  await goBack();
  await list.waitFor();
  await goBack();
  await page.waitForURL('**/place/**');
});
