import { deepEqual, equal, match } from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator } from 'playwright-core';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const tick = (venue: string) => app.page.getByRole('button', { name: `Visited ${venue}` });
const ticked = (venue: string, pressed = true) =>
  app.page.getByRole('button', { name: `Visited ${venue}`, pressed }).waitFor();

async function choosePhoto(button: Locator): Promise<void> {
  const chooser = app.page.waitForEvent('filechooser');
  await button.tap();
  await (await chooser).setFiles('src/assets/image/onboarding/2.jpg');
}

/** The name of the photo that the list has for a place. */
const ownPhoto = async () =>
  (await app.page.locator('place-row img[src*="/zelk-lists/"]').getAttribute('src'))?.split('/').at(-1);

test('a venue goes into a new list, although an answer gets lost; a friend joins the list and adds to it', async () => {
  await app.page.goto('/tabs/tabs/places?user=ann&device=ios');
  const card = app.page.locator('place-card').first();
  const venue = (await card.getByRole('heading').textContent())!;
  await card.getByRole('button', { name: 'Save' }).tap();
  await app.page.locator('user-list-modal').getByText('Add to a new list').tap();
  await app.troubleNext('createPlaceCollectionEntity', { answer: 'lost' });
  await app.page.getByPlaceholder('List name...').fill('Saturday with Mila');
  await app.page.getByRole('button', { name: 'Ok', exact: true }).tap();
  await app.page.locator('ion-toast').getByRole('button', { name: 'Go' }).tap();
  await tick(venue).tap();
  await ticked(venue);
  const { pathname } = new URL(app.page.url());

  await app.page.locator('user-saved-places').getByRole('button', { name: 'Options' }).first().tap();
  await app.page.getByRole('button', { name: 'Invite Friends' }).tap();
  const shared = await app.page.waitForFunction<string>(
    `globalThis.phoneCalls?.find(({ name }) => name === 'Share.share')?.args[0].url`,
  );
  const invitation = await shared.jsonValue();

  await app.newPhone();
  await app.page.goto('/tabs?user=mila');
  await app.page.waitForFunction(`globalThis.store?.getObject('currentUser')`);
  await app.page.goto(invitation);
  await app.page.locator('ion-alert').getByRole('button', { name: 'Yes' }).tap();
  await ticked(venue, false);
  await tick(venue).tap();
  await ticked(venue);
  await choosePhoto(app.page.getByRole('button', { name: `Change photo of ${venue}` }));
  const photo = await ownPhoto();

  await app.newPhone();
  await app.page.goto(`${pathname}?user=ann`);
  await ticked(venue);
  equal(await ownPhoto(), photo);
  const places = await storedRecords(app.backend, 'PlaceCollectionEntity');
  const saved = places.filter(({ listId }) => pathname.endsWith(listId));
  deepEqual(
    saved.map(({ usersVisited }) => usersVisited.length),
    [2],
  );
});

test('what could not be saved is taken back; a new cover takes the place of the old one', async () => {
  await app.page.goto('/user-saved-places/list-mum-and-dad?user=ann');
  await ticked('Casa Lumen');
  await app.troubleNext('updatePlaceCollectionEntity', { answer: 'error' });
  await tick('Casa Lumen').tap();
  await app.page.getByText("We couldn't save this change.").waitFor();
  await ticked('Casa Lumen');

  const cover = app.page.locator('list-cover img');
  const old = (await cover.getAttribute('src'))!;
  const removed = app.page.waitForResponse((answer) => answer.request().method() === 'DELETE');
  await choosePhoto(app.page.getByRole('button', { name: 'Change Cover Photo' }));
  match((await removed).url(), new RegExp(`${encodeURIComponent(old.split('/').at(-1)!)}$`));
  await app.page.locator('list-cover img[src$=".jpeg"]').waitFor();
});
