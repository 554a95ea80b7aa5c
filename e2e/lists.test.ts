import { deepEqual, equal, ok } from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator } from 'playwright-core';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const venue = 'The Blue Room';
const venueOfFriend = 'Foxglove';

async function addPlace(name: string): Promise<void> {
  await app.page.getByRole('button', { name: 'Add Place' }).tap();
  await app.page.getByRole('searchbox').fill(name);
  await app.page.locator('venue-search-modal').getByText(name).tap();
}

const tick = (venue: string) => app.page.getByRole('button', { name: `Visited ${venue}` });
const ticked = (venue: string, pressed = true) =>
  app.page.getByRole('button', { name: `Visited ${venue}`, pressed }).waitFor();

/** The photo lies on its side, is 1800 pixels long, and tells where it was taken. */
async function choosePhoto(button: Locator): Promise<void> {
  const chooser = app.page.waitForEvent('filechooser');
  await button.tap();
  await (await chooser).setFiles('e2e/photo-with-place.jpg');
}

const fileOf = async (picture: Locator) => decodeURI((await picture.getAttribute('src'))!.split('/').at(-1)!);
const ownPhoto = () => fileOf(app.page.locator('place-row img[src*="/zelk-lists/"]'));

test('a venue is found for a list; a friend joins the list, ticks the venue, gives it a photo and adds another', async () => {
  await app.page.goto('/user-saved-places/list-someday?user=ann&device=ios');
  // The answer gets lost, and the venue isn't there twice.
  await app.troubleNext('createPlaceCollectionEntity', { answer: 'lost' });
  await addPlace(venue);
  await tick(venue).tap();
  await ticked(venue);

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
  await addPlace(venueOfFriend);
  await ticked(venueOfFriend, false);

  await app.newPhone();
  await app.page.goto('/user-saved-places/list-someday?user=ann');
  await ticked(venue);
  equal(await ownPhoto(), photo);
  const answered = app.page.waitForResponse(
    (answer) => !!answer.request().postData()?.includes('updatePlaceCollectionEntity'),
  );
  await tick(venueOfFriend).tap();
  await answered;
  const places = await storedRecords(app.backend, 'PlaceCollectionEntity');
  const saved = places.filter(({ listId }) => listId === 'list-someday');
  deepEqual(
    saved.map(({ usersVisited }) => usersVisited.length),
    [2, 1],
  );
});

test('what could not be saved is taken back; a new cover replaces the old one, and tells nobody where it was taken', async () => {
  await app.page.goto('/user-saved-places/list-mum-and-dad?user=ann');
  await ticked('Casa Lumen');
  await app.troubleNext('updatePlaceCollectionEntity', { answer: 'error' });
  await tick('Casa Lumen').tap();
  await app.page.getByText("We couldn't save this change.").waitFor();
  await ticked('Casa Lumen');

  const old = await fileOf(app.page.locator('list-cover img'));
  const removed = app.page.waitForResponse((answer) => answer.request().method() === 'DELETE');
  await choosePhoto(app.page.getByRole('button', { name: 'Change Cover Photo' }));
  ok(decodeURI((await removed).url()).endsWith(`/${old}`));
  const cover = app.page.locator('list-cover img[src$=".jpeg"]');
  const file = await app.page.request.get((await cover.getAttribute('src'))!);
  equal((await file.body()).includes('Exif'), false);
  await app.page.waitForFunction(`{
    const { naturalWidth, naturalHeight } = document.querySelector('list-cover img');
    naturalWidth === 54 && naturalHeight === 1600;
  }`);
});
