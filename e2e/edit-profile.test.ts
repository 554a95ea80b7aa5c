/*
 * Edits a user's profile in its modal and compares the outcome with the backend's records or with
 * the form after it is opened again. `open` loads the account page afresh for a user and waits for
 * the form, so calling it a second time acts as a restart of the app and shows what was kept.
 * `recordOf` reads the stored user, and `choosePhoto` uploads a picture, which is saved apart from
 * the text fields and without the Done button.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const editor = () => app.page.locator('edit-profile');
const field = (name: string) => editor().getByLabel(name);
const done = () => editor().getByRole('button', { name: 'Done' });

async function open(user: string): Promise<void> {
  await app.page.goto(`/tabs/tabs/account?user=${user}`);
  await app.openModal('edit-profile');
  await field('Instagram').waitFor();
}

async function choosePhoto(): Promise<void> {
  // The wait must exist before the tap, because the file chooser is reported only at the moment it
  // opens.
  const chooser = app.page.waitForEvent('filechooser');
  await editor().getByRole('button', { name: 'Change profile pic' }).tap();
  await (await chooser).setFiles('src/assets/image/onboarding/2.jpg');
}

async function recordOf(id: string) {
  const users = await storedRecords(app.backend, 'User');
  // Accepts either the sign-in name or the record's id, so callers can pass the same short name as
  // in the address, such as `ann`.
  return users.find((user) => user.cognitoUsername === id || user.id === id)!;
}

test("validates a new user's profile, saves it on the second try, and shows it after a restart", async () => {
  await open('noa');
  await field('First Name').fill('Noa');
  await field('First Name').press('Enter');
  // Enter moves from one field to the next: the first press leaves First Name, the second leaves
  // Last Name empty. The typing then lands in Email, which the message about an invalid email
  // confirms.
  await app.page.keyboard.press('Enter');
  await app.page.keyboard.type('noa@');
  await editor().getByRole('button', { name: 'South Africa +27' }).tap();
  await app.page.getByRole('button', { name: '(Namibia)' }).tap();
  await editor().getByRole('button', { name: 'Namibia +264' }).waitFor();
  // The number brings its own dial code, which must win over the Namibia chosen just before. After
  // the restart it appears in its national form, 07700900123.
  await field('Phone').fill('+44 7700 900123');
  await editor().getByText('Please enter a valid email').waitFor();
  await field('Email').fill('noa@example.com');
  await field('Instagram').fill('@mila.eats.first');
  await editor().getByText('This instagram handle is already taken').waitFor();
  equal(await done().isDisabled(), true);
  // A pasted profile link must be cut down to its handle: the host and the `igsh` parameter go,
  // and `noa.after.dark` is stored.
  await field('Instagram').fill('https://www.instagram.com/noa.after.dark?igsh=MzRl');

  await app.troubleNext('updateUser', { answer: 'error' });
  await done().tap();
  await app.page.getByText("We couldn't save your changes.").waitFor();
  // Counted after the refused save, so that the next comparison covers only the second try.
  const calls = await app.callsOf('updateUser');
  await app.troubleNext('updateUser', { answer: 'lost' });
  await done().dblclick();
  await app.page.getByText('Saved!').waitFor();
  // Neither the double click nor the lost answer may add a further save: a count of 1 before must
  // be 2 now.
  equal(await app.callsOf('updateUser'), calls + 1);
  await editor().waitFor({ state: 'detached' });

  await open('noa');
  const names = ['First Name', 'Email', 'Phone', 'Instagram'];
  deepEqual(await Promise.all(names.map((name) => field(name).inputValue())), [
    'Noa',
    'noa@example.com',
    '07700900123',
    'noa.after.dark',
  ]);
  // A saved first name can no longer be edited, while the last name, which was skipped, stays
  // open.
  equal(await field('First Name').isEditable(), false);
  equal(await field('Last Name').isEditable(), true);
});

test('saves a visitor’s phone number with the dial code of the phone’s language', async () => {
  await app.newPhone({ timezoneId: 'Africa/Johannesburg', locale: 'en-GB' });
  await open('ann');
  await field('Phone').fill('07911 123456');
  await field('Phone').press('Enter');
  await editor().getByRole('button', { name: 'United Kingdom +44' }).waitFor();
  await field('Phone').fill('07911 123457');
  // Editing the number brings back the dial code of the place, +27. Saving without pressing Enter
  // must still work out +44, so 07911 123457 is stored as +447911123457, without its leading zero.
  await editor().getByRole('button', { name: 'South Africa +27' }).waitFor();
  await done().tap();
  await editor().waitFor({ state: 'detached' });
  equal((await recordOf('ann')).phone, '+447911123457');
});

test('deletes a new photo that fails to save, and the old one once replaced, and keeps unsaved text', async () => {
  await open('ann');
  const { profilePicture: old } = await recordOf('ann');
  const removed = () => app.page.waitForResponse((answer) => answer.request().method() === 'DELETE');
  await field('Email').fill('maree@example.com');

  await app.troubleNext('updateUser', { answer: 'error' });
  // Called before the photo is chosen, since the deletion may follow the failed save at once.
  const refused = removed();
  await choosePhoto();
  await app.page.getByText('Unable to upload this picture at the moment!').waitFor();
  // The deleted file is the new upload, and the record must still name the old picture.
  equal((await refused).url().endsWith('-profile.jpeg'), true);
  equal((await recordOf('ann')).profilePicture, old);

  const replaced = removed();
  await choosePhoto();
  await app.page.getByText('Your profile picture was updated').waitFor();
  // The old picture may go only after the new one is saved. The address is decoded because the
  // stored name can contain characters that a URL escapes.
  equal(decodeURI((await replaced).url()).endsWith(`/${old}`), true);
  await editor().locator('img[src$="-profile.jpeg"]').waitFor();
  equal(await field('Email').inputValue(), 'maree@example.com');
});

test('keeps unsaved profile changes when a link leads elsewhere, until the user cancels', async () => {
  const { page } = app;
  await open('ann');
  const before = await field('Email').inputValue();
  await field('Email').fill('maree@example.com');
  await page.evaluate(`openLink('https://zelk-trovane.example/share/place?id=venue-bar-nocturne')`);
  await editor().waitFor({ state: 'detached' });

  // This loads the page again, so the unsaved address must have outlived the app's memory and not
  // just the closed modal.
  await open('ann');
  equal(await field('Email').inputValue(), 'maree@example.com');
  equal(await done().isDisabled(), false);
  await editor().getByRole('button', { name: 'Cancel' }).tap();
  await editor().waitFor({ state: 'detached' });
  // Opens the form without a reload, to show that cancelling dropped the kept changes.
  await app.openModal('edit-profile');
  await field('Email').waitFor();
  equal(await field('Email').inputValue(), before);
});
