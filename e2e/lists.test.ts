/*
 * Drives the app's shared place lists in a browser and compares what the page shows with the
 * records that the local backend stores. The tests act through buttons and fields found by role or
 * text, and they play other users either on a further phone or by changing records directly in the
 * backend. `newPhone` puts another page behind `app.page`, so the helpers read that property at
 * each call, while `secondPhone` returns a page that works beside the first. A wait for a response
 * or an event starts before the step that causes it, because a wait started afterwards could miss
 * it and time out.
 */
import { deepEqual, equal, ok } from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page, Request } from 'playwright-core';
import { invitationCode } from '../local-backend/subjects/lists/demo.ts';
import { accessToken, ask, changeRecord, storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const venue = 'The Blue Room';
const venueOfFriend = 'Foxglove';

/**
 * Returns right after tapping the result, without waiting for the new row. Callers go on with
 * `tick` or `ticked`, which wait for the row's button. Playwright refuses to tap if several
 * elements match, so the name must occur once in the search results.
 */
async function addPlace(name: string): Promise<void> {
  await app.page.getByRole('button', { name: 'Add Place' }).tap();
  await app.page.getByRole('searchbox').fill(name);
  await app.page.locator('venue-search-modal').getByText(name).tap();
}

/**
 * Finds the button but doesn't tap it. The search runs when the caller uses the locator, so it may
 * be created before the row exists.
 */
const tick = (venue: string) => app.page.getByRole('button', { name: `Visited ${venue}` });
/**
 * Waits for the state instead of reading it once, and times out if it never comes. With `false` it
 * also tells that the list has loaded and that the venue isn't ticked for this user.
 */
const ticked = (venue: string, pressed = true) =>
  app.page.getByRole('button', { name: `Visited ${venue}`, pressed }).waitFor();

/** Chooses a photo of 1800 by 60 pixels. Its metadata says that it must be rotated, and where it was taken. */
async function choosePhoto(button: Locator): Promise<void> {
  // The promise must not be awaited here: the chooser opens only after the tap on the next line,
  // so the test would wait for itself.
  const chooser = app.page.waitForEvent('filechooser');
  await button.tap();
  await (await chooser).setFiles('e2e/photo-with-place.jpg');
}

/**
 * Keeps what follows the last slash: a `src` ending in `/zelk-lists/my%20photo.jpg` gives `my
 * photo.jpg`. An image without `src` makes this throw.
 */
const fileOf = async (picture: Locator) => decodeURI((await picture.getAttribute('src'))!.split('/').at(-1)!);
/**
 * The selector skips pictures stored elsewhere, so the call waits until a row shows a photo from
 * this folder. Two such photos in one list would make it fail.
 */
const ownPhoto = () => fileOf(app.page.locator('place-row img[src*="/zelk-lists/"]'));

/**
 * Reads the records anew at each call, so it must run after the save it checks. An unknown id
 * gives undefined, and the callers that destructure the result would then throw.
 */
const recordOf = async (id: string) =>
  (await storedRecords(app.backend, 'PlaceCollection')).find((record) => record.id === id);

/** Changes a list in the backend, as other users or the operator would. */
const changeList = (id: string, changes: object) => changeRecord(app.backend, 'PlaceCollection', id, changes);

test("searches places in the list's city first, but finds a name in any city", async () => {
  const { page } = app;
  // The city must be stored before the page opens, since the page reads the list while loading and
  // the search order depends on it.
  await changeList('list-someday', { city: 'London' });
  await page.goto('/user-saved-places/list-someday?user=ann');
  await page.getByRole('button', { name: 'Add Place' }).tap();
  const rows = page.locator('venue-search-modal ion-item');
  await page.getByRole('searchbox').fill('coffee');
  await rows.first().getByText('London').waitFor();
  // The next page of results contains places in other cities.
  await rows.getByText('Cape Town').first().waitFor();

  await page.getByRole('searchbox').fill('marble');
  // A place with exactly this name ranks above the list's city. From the second row, index 1, the
  // order by city applies again.
  await rows.first().getByRole('heading', { name: 'Marble', exact: true }).waitFor();
  await rows.nth(1).getByText('London').waitFor();
});

test('shares a list with an invited friend, who can tick a venue, change its photo and add another', async () => {
  await app.page.goto('/user-saved-places/list-someday?user=ann&device=ios');
  // The response is lost, and the retry must not add the venue twice.
  await app.troubleNext('createPlaceCollectionEntity', { answer: 'lost' });
  await addPlace(venue);
  await tick(venue).tap();
  await ticked(venue);

  await app.page.locator('user-saved-places').getByRole('button', { name: 'Options' }).first().tap();
  await app.page.getByRole('button', { name: 'Invite Friends' }).tap();
  // Playwright polls this expression until it is truthy. The `?.` operators turn a missing array
  // or a missing call into undefined, so polling continues instead of failing.
  const shared = await app.page.waitForFunction<string>(
    `globalThis.phoneCalls?.find(({ name }) => name === 'Share.share')?.args[0].url`,
  );
  const invitation = await shared.jsonValue();

  await app.newPhone();
  await app.page.goto('/tabs?user=mila');
  // The invitation is opened only after the store holds the user. Opening it earlier would test a
  // visitor who isn't signed in yet.
  await app.page.waitForFunction(`globalThis.store?.getObject('currentUser')`);
  await app.page.goto(invitation);
  await app.page.locator('ion-alert').getByRole('button', { name: 'Yes' }).tap();
  // Ann has ticked this venue, but a tick belongs to one user, so the friend must see it unticked.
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
  // Ann's phone must show the very file that the friend uploaded, which proves that the photo
  // belongs to the shared list and not to one user.
  equal(await ownPhoto(), photo);
  const answered = app.answerTo('updatePlaceCollectionEntity');
  await tick(venueOfFriend).tap();
  await answered;
  const places = await storedRecords(app.backend, 'PlaceCollectionEntity');
  const saved = places.filter(({ listId }) => listId === 'list-someday');
  // Two records show that the retry after the lost response added no duplicate. Both users ticked
  // the first venue, which gives 2, and only Ann ticked the friend's venue, which gives 1.
  deepEqual(
    saved.map(({ usersVisited }) => usersVisited.length),
    [2, 1],
  );
});

/**
 * The id goes into the link unescaped, which suits the plain ids used here. A caller that puts the
 * link into another address must encode it, as `open=` does below, or `&invite=` would be read as
 * a parameter of the outer address.
 */
const invitationTo = (id: string) =>
  `https://zelk-trovane.example/share/user-saved-places?id=${id}&invite=${invitationCode}`;

/**
 * Waits for the `Add Place` button after the answer, so that the next step, such as leaving the
 * list, finds a user who has joined.
 */
async function join(phone: Page): Promise<void> {
  await phone.locator('ion-alert').getByRole('button', { name: 'Yes' }).tap();
  await phone.getByRole('button', { name: 'Add Place' }).waitFor();
}

test('asks users who have left a list to join again when they open the invitation', async () => {
  const id = 'list-friday-after-work';
  const [{ page }, friend] = [app, '?user=dina'];
  // `evaluate` waits for a promise that its expression returns. `void` discards it, so the test
  // can go on to answer the question that the link raises.
  const invite = () => page.evaluate(`void openLink('${invitationTo(id)}')`);
  const leave = async (phone: Page) => {
    await phone.locator('user-saved-places').getByRole('button', { name: 'Options' }).first().tap();
    await phone.getByRole('button', { name: 'Leave List' }).tap();
    await phone.locator('ion-alert').getByRole('button', { name: 'Ok' }).tap();
    await phone.waitForURL('**/tabs/tabs/account');
  };
  await page.goto(`/tabs/tabs/account${friend}`);
  await page.waitForFunction(`globalThis.store?.getObject('currentUser')`);
  await invite();
  await join(page);
  await leave(page);
  await invite();
  await join(page);

  // The first phone still lists the membership that the user ends on the second one.
  await page.goto('/tabs/tabs/account/saved-items');
  // The heading proves that this phone has loaded the membership. Without this wait, the second
  // phone could end it first, and the first phone would have nothing outdated to deal with.
  await page.getByRole('heading', { name: 'Friday after work' }).waitFor();
  const second = await app.secondPhone();
  await second.goto(`/user-saved-places/${id}${friend}`);
  await leave(second);
  // Opens the link on the first phone, whose own data still counts the user as a member. The
  // question must come all the same.
  await invite();
  await join(page);
});

test("merges the changes of two friends to a list's description", async () => {
  const id = 'list-mum-and-dad';
  const { description } = await recordOf(id);
  const friend = await app.secondPhone();
  await friend.goto(`/?user=mila&open=${encodeURIComponent(invitationTo(id))}`);
  await join(friend);
  await app.page.goto(`/user-saved-places/${id}?user=ann`);

  const fieldOf = (phone: Page) => phone.locator('list-description textarea');
  // The opening bracket matters: without it, `updatePlaceCollectionEntity(` would match too, and a
  // change to a place would pass for a change to the description. A request without a body counts
  // as no change.
  const isChange = (request: Request) => !!request.postData()?.includes('updatePlaceCollection(');
  // Replaces the whole text and leaves the field. It returns with the first answer to the
  // mutation, even if the app needs a further request to store the text.
  const write = async (phone: Page, text: string) => {
    const saved = phone.waitForResponse((answer) => isChange(answer.request()));
    await fieldOf(phone).fill(text);
    await fieldOf(phone).blur();
    await saved;
  };
  // Ann's phone must have loaded the old text before the friend saves. Otherwise, her change would
  // already build on the friend's line and nothing would need merging.
  await fieldOf(app.page).waitFor();
  await write(friend, `${description}\nI have the car`);
  await write(app.page, `${description}\nI bring the cake`);
  // Both texts extend the same description by one line. The line saved first stays first, so the
  // friend's car comes before Ann's cake.
  const both = `${description}\nI have the car\nI bring the cake`;
  equal((await recordOf(id)).description, both);

  // Ann has added a line to the list's description that the friend's phone hasn't loaded yet. Saving the friend's
  // change must not delete that line.
  await write(friend, `${description}\nI have the car\nand a map`);
  await write(app.page, `${both}\nand candles`);
  // The friend's text lacks the cake and Ann's lacks the map, yet neither line is lost. The stored
  // lines after the description are car, cake, map and candles, in the order of saving.
  equal((await recordOf(id)).description, `${both}\nand a map\nand candles`);

  // Ann saves a change after the friend's phone has loaded the text, but before the friend's own change is saved.
  const all = (await recordOf(id)).description;
  // Ann's change must slip in once. Without the flag, the friend's repeated request would trigger
  // it again. It is cleared before the `await`, so a request arriving during Ann's write isn't
  // held up either.
  let isFirst = true;
  await friend.route('**/graphql', async (route) => {
    if (isChange(route.request()) && isFirst) {
      isFirst = false;
      await write(app.page, `${all}\nat eight`);
    }
    // Lets the friend's request go on, now that Ann's change is stored. The request therefore
    // reaches the backend with a text based on an older version.
    await route.fallback();
  });
  await write(friend, `${description}\nI have the car\nand a map\nof the garden`);
  // `write` has ended with the answer to the first request. The merged text arrives with a second
  // one, so the record is read only after another answer.
  await friend.waitForResponse((answer) => isChange(answer.request()));
  equal((await recordOf(id)).description, `${all}\nat eight\nof the garden`);
  await friend.context().close();
});

test("saves a list's description typed offline at the next start of the app", async () => {
  const { page } = app;
  const id = 'list-mum-and-dad';
  const { description } = await recordOf(id);
  await page.goto(`/user-saved-places/${id}?user=ann`);
  const field = page.locator('list-description textarea');
  await field.waitFor();
  // Fails the calls to the backend only. The app's own pages still load, so the test can move
  // between them while the description can't be saved.
  await page.route('**/graphql', (route) => route.abort());
  // The changed line replaces the old one: merging must not keep both.
  await field.fill(`${description} Bring a hat.`);
  // Loads the page anew, which discards everything in memory. The typed text can survive only in
  // the browser's storage.
  await page.goto('/tabs/tabs/account');

  await page.unroute('**/graphql');
  // The app sends the text while it starts, so the wait must be in place before the page loads.
  const saved = app.answerTo('updatePlaceCollection');
  await page.goto(`/user-saved-places/${id}`);
  await saved;
  equal((await recordOf(id)).description, `${description} Bring a hat.`);
  // The stored text must be gone once it is saved, or a later start could send it again. Polling
  // allows for its removal shortly after the answer.
  await page.waitForFunction(`!Object.keys(localStorage).some((key) => key.startsWith('unsent'))`);
});

test("retries saving a list's description after a lost request, even if the user has left the list", async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/saved-items?user=ann');
  await page.getByRole('heading', { name: 'Book club suppers' }).tap();
  await ticked('Little Harbour', false);
  // Set before the text is typed, because leaving the page triggers the save and the first attempt
  // has to be the one that fails.
  await app.troubleNext('updatePlaceCollection', { answer: 'drop' });
  const saved = app.answerTo('updatePlaceCollection');
  await page.locator('list-description textarea').fill('One book a month');
  await page.goBack();
  // The user is told about the failed attempt. The test then does nothing more, so the successful
  // save must come from the app's own retry.
  await page.getByText("We couldn't save this change.").waitFor();
  await saved;
  await page.waitForFunction(`!Object.keys(localStorage).some((key) => key.startsWith('unsent'))`);
  equal((await recordOf('list-book-club')).description, 'One book a month');
});

test("starts editing with the list's current title, and keeps the unsaved title until the user cancels", async () => {
  const { page } = app;
  const question = page.getByRole('alertdialog');
  const field = question.getByRole('textbox');
  // Knows two titles: `Someday` leads to one list, and any other title to the list of Mum and Dad.
  // It loads the page anew, so a returned draft comes from storage and not from memory.
  const open = async (title: string) => {
    await page.goto(`/user-saved-places/${title === 'Someday' ? 'list-someday' : 'list-mum-and-dad'}?user=ann`);
    await page.getByRole('button', { name: title }).click();
    return field.inputValue();
  };
  equal(await open('Mum and Dad are in town'), 'Mum and Dad are in town');
  await field.fill('The parents');
  // Leaves the list through a link while the dialog is open. The dialog must close, but this
  // doesn't count as cancelling, so the draft stays.
  await page.evaluate(`void openLink('com.app.zelk://place?id=venue-the-blue-room')`);
  await question.waitFor({ state: 'detached' });
  // The draft belongs to one list. Another list must start with its own title and not with `The
  // parents`.
  equal(await open('Someday'), 'Someday');
  equal(await open('Mum and Dad are in town'), 'The parents');
  await question.getByRole('button', { name: 'Cancel' }).click();
  await question.waitFor({ state: 'detached' });
  equal(await open('Mum and Dad are in town'), 'Mum and Dad are in town');

  await page.goto('/tabs/tabs/account/saved-items');
  const create = () => page.getByRole('button', { name: 'Create List' }).click();
  await create();
  await field.fill('Rainy days');
  // A list that doesn't exist yet has no id, but its draft must survive a reload as well.
  await page.reload();
  await create();
  equal(await field.inputValue(), 'Rainy days');
});

test("shows friends' changes to a list when the user adds or moves a place", async () => {
  const { page, backend } = app;
  const id = 'list-book-club';
  // `position` is the number at the end of the record's id and stays the same when the place
  // moves. The backend is changed directly, so the open page learns nothing of it.
  const move = (position: number, orderIndex: number) =>
    changeRecord(backend, 'PlaceCollectionEntity', `${id}-${position}`, { orderIndex });
  const shown = () => page.locator('place-row h2').allTextContents();
  await page.goto(`/user-saved-places/${id}?user=ann`);
  await ticked('Little Harbour', false);
  // Index 7 puts record 0 behind the two others, so Saffron Row comes third. The page shows this
  // only after the user adds a place, which goes to the end.
  await move(0, 7);
  await addPlace(venueOfFriend);
  await ticked(venueOfFriend, false);
  deepEqual(await shown(), ['Ash & Olive', 'Little Harbour', 'Saffron Row', venueOfFriend]);

  await move(2, 0);
  // On the page, Foxglove moves from the end to between Little Harbour and Saffron Row. Meanwhile,
  // the backend has put Little Harbour before Ash & Olive. Foxglove follows its new predecessor,
  // which gives Little Harbour, Foxglove, Ash & Olive, Saffron Row.
  await page.getByRole('slider', { name: venueOfFriend }).press('ArrowUp');
  await page.locator('place-row').first().getByText('Little Harbour').waitFor();
  await page.locator('ion-loading').waitFor({ state: 'detached' });
  const places = (await storedRecords(backend, 'PlaceCollectionEntity')).filter(({ listId }) => listId === id);
  deepEqual(
    places.sort((a, b) => a.orderIndex - b.orderIndex).map(({ entityId }) => entityId),
    ['venue-little-harbour', 'venue-foxglove', 'venue-ash-olive', 'venue-saffron-row'],
  );
});

test('keeps the order after two quick moves, even if the backend still returns a stale list', async () => {
  const { page, backend } = app;
  const id = 'list-book-club';
  let first: Promise<string> | undefined;
  await page.route('**/graphql', async (route) => {
    if (!route.request().postData()?.includes('getPlaceCollection(')) return route.fallback();
    const response = await route.fetch();
    // Keeps the promise of the first body, so that even reads running at the same time get the
    // same text. Each later read then returns the list as it was before the moves.
    first ??= response.text();
    await route.fulfill({ response, body: await first });
  });
  await page.goto(`/user-saved-places/${id}?user=ann`);
  const names = page.locator('place-row h2');
  await names.first().waitFor();
  const [a, b, c, ...others] = await names.allTextContents();
  // From a, b, c, moving c up gives a, c, b, and moving a down gives c, a, b. The second move goes
  // wrong if the app starts from the stale list.
  for (const [name, key] of [
    [c, 'ArrowUp'],
    [a, 'ArrowDown'],
  ]) {
    const saved = app.answerTo('updatePlaceCollectionEntity');
    await page.getByRole('slider', { name }).press(key);
    await saved;
    await page.locator('ion-loading').waitFor({ state: 'detached' });
  }
  deepEqual(await names.allTextContents(), [c, a, b, ...others]);
  const places = (await storedRecords(backend, 'PlaceCollectionEntity')).filter(({ listId }) => listId === id);
  const positions = places.map(({ orderIndex }) => orderIndex).sort();
  // The keys of an array count from 0, so three places must have the positions 0, 1 and 2. Gaps
  // and duplicates both fail.
  deepEqual(positions, [...positions.keys()]);
});

test("shows the user's change when a list is opened again before the change is saved", async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/saved-items?user=ann');
  const open = () => page.getByRole('heading', { name: 'Book club suppers' }).tap();
  await open();
  await ticked('Little Harbour', false);
  // Delays the answer until the returned function is called, so the list can be opened again while
  // the change is still pending.
  const answer = await app.holdBack('UpdatePlaceCollectionEntity');
  await tick('Little Harbour').tap();
  await page.goBack();
  // Without this wait, the next check could find the tick on the page that is still closing.
  await page.locator('user-saved-places').waitFor({ state: 'detached' });
  await open();
  await ticked('Little Harbour');
  // Releasing the change leads to a new read of the list. The tick must hold both before that
  // read, when only the phone knows of it, and after it.
  const read = app.answerTo('getPlaceCollection');
  answer();
  await read;
  await ticked('Little Harbour');
});

test('removes a place that a friend has deleted when the user drags past it or ticks it', async () => {
  const { page, backend } = app;
  const id = 'list-mum-and-dad';
  // Deletes through the backend, unnoticed by the open page. The number is the end of the record's
  // id, not the current position. A refused deletion fails here instead of confusing the later
  // checks.
  const remove = async (position: number) => {
    const token = await accessToken(backend, 'ann');
    const document = `mutation { deletePlaceCollectionEntity(input: { id: "${id}-${position}" }) { id } }`;
    equal((await ask(backend, document, {}, token)).errors, undefined);
  };
  const row = (venue: string) => page.locator('place-row', { hasText: venue });
  await page.goto(`/user-saved-places/${id}?user=ann`);
  await ticked('Casa Lumen');
  await remove(1);
  await row('Casa Lumen').locator('ion-reorder').hover();
  // Measured before the mouse button goes down, because rows may shift during the drag. The target
  // is the lower edge of Fernhill Lawn, so Casa Lumen lands behind it.
  const { x, y, height } = (await row('Fernhill Lawn').boundingBox())!;
  await page.mouse.down();
  // Sends twelve small movements instead of one jump, so that the page sees a drag that passes the
  // deleted place.
  await page.mouse.move(x + 300, y + height, { steps: 12 });
  await page.mouse.up();
  await row('The Orchard Table').waitFor({ state: 'detached' });
  deepEqual(await page.locator('place-row h2').allTextContents(), ['Pearl Diver', 'Fernhill Lawn', 'Casa Lumen']);

  await remove(2);
  await tick('Pearl Diver').tap();
  await row('Pearl Diver').waitFor({ state: 'detached' });
  // A deleted place isn't a failed save: the row disappears without an error message.
  equal(await page.getByText("We couldn't save this change.").count(), 0);
  const left = (await storedRecords(backend, 'PlaceCollectionEntity')).filter(({ listId }) => listId === id);
  deepEqual(
    left.sort((a, b) => a.orderIndex - b.orderIndex).map((place) => place.id),
    [`${id}-3`, `${id}-0`],
  );
});

test('makes a published list private after its author deletes it, and lets the author rejoin', async () => {
  const id = 'list-thirtieth-birthday';
  await changeList(id, { isPublic: 'true' });
  await app.page.goto(`/user-saved-places/${id}?user=ann`);
  await app.page.locator('user-saved-places').getByRole('button', { name: 'Options' }).first().tap();
  await app.page.getByRole('button', { name: 'Delete' }).tap();
  await app.page.locator('ion-alert').getByRole('button', { name: 'Ok' }).tap();
  await app.page.waitForURL('**/tabs/tabs/account');
  const { isPublic, status } = await recordOf(id);
  // Deleting by the author takes the list out of public view but leaves the record active, which
  // is why the invitation below still works.
  deepEqual([isPublic, status], ['false', 'ACTIVE']);

  await app.page.evaluate(`void openLink('${invitationTo(id)}')`);
  await join(app.page);
});

test('undoes a change that fails to save, and removes the location from a new cover photo', async () => {
  await app.page.goto('/user-saved-places/list-mum-and-dad?user=ann');
  await ticked('Casa Lumen');
  await app.troubleNext('updatePlaceCollectionEntity', { answer: 'error' });
  await tick('Casa Lumen').tap();
  await app.page.getByText("We couldn't save this change.").waitFor();
  // The tap removed the tick at first. After the failed save, it must be back.
  await ticked('Casa Lumen');

  // The name must be read before the new photo replaces the image, since it identifies the file
  // whose deletion is expected.
  const old = await fileOf(app.page.locator('list-cover img'));
  const removed = app.page.waitForResponse((answer) => answer.request().method() === 'DELETE');
  await choosePhoto(app.page.getByRole('button', { name: 'Change Cover Photo' }));
  ok(decodeURI((await removed).url()).endsWith(`/${old}`));
  // The ending sets the new cover apart from the old one, so reading its address waits until the
  // page shows the new photo.
  const cover = app.page.locator('list-cover img[src$=".jpeg"]');
  const file = await app.page.request.get((await cover.getAttribute('src'))!);
  // Searches the bytes of the stored file. JPEG metadata, including the place, sits in a block
  // marked `Exif`, so the marker must be gone.
  equal((await file.body()).includes('Exif'), false);
  // Rotating 1800 by 60 pixels gives 60 by 1800. Reducing the height to 1600 makes the width 60 ×
  // 1600 / 1800 = 53.3, rounded up to 54. An image that ignored the rotation would be wide instead
  // of tall.
  await app.page.waitForFunction(`{
    const { naturalWidth, naturalHeight } = document.querySelector('list-cover img');
    naturalWidth === 54 && naturalHeight === 1600;
  }`);
});

test("leads to the phone's settings if the user has denied the app their photos", async () => {
  const { page } = app;
  // An init script runs before the page's own scripts, so the answer is in place when the app
  // first asks for the permission.
  await page.addInitScript(`phoneAnswers = { 'Camera.checkPermissions': { photos: 'denied' } }`);
  await page.goto('/user-saved-places/list-mum-and-dad?user=ann&device=ios');
  // Two quick clicks must raise one question. With two matching alerts, Playwright would refuse
  // the click on `Open Settings`.
  await page.getByRole('button', { name: 'Change Cover Photo' }).dblclick();
  await page.locator('ion-alert', { hasText: 'photos' }).getByRole('button', { name: 'Open Settings' }).click();
  await page.waitForFunction(`phoneCalls.some(({ name }) => /settings/i.test(name))`);
  equal(await page.evaluate(`phoneCalls.some(({ name }) => name === 'Camera.chooseFromGallery')`), false);
});
