/*
 * Checks how the editor's form relates to the user's record: splitting a record into fields,
 * laying unsaved edits over it, and reducing the form to the changes worth saving. The fixture ann
 * is the starting point, and cases vary copies of it.
 */
import type { User } from 'app/api/models/user';
import { COUNTRY_CODES, defaultCountry } from 'app/auth/country-codes/country-codes';
import { environment } from 'environments/environment';
import { type ProfileForm, editedForm, formOf, handleOf, hasNewNumber, realEdits, recordChanges } from './profile-form';

/**
 * Returns the list's own row, not a copy, so toBe can compare it by identity.
 */
const country = (code: string) => COUNTRY_CODES.find((row) => row.code === code)!;

const ann: User = {
  id: 'ann',
  firstName: 'Ann',
  email: 'ann@example.com',
  phone: '+27821110001',
  bio: 'Dinner first.',
  social: { instagram: '@ann', tiktok: 'ann.dances' },
};
const hidden: User = { ...ann, email: `x7@${environment.apple.relayDomain}` };
/**
 * recordChanges gets a whole form, so the edits are laid over the fields of the unedited record.
 */
const edited = (user: User, edits: Partial<ProfileForm>) => ({ ...formOf(user), ...edits });

// The columns are the title, the record, the edits and the expected update. `social` is expected
// whole: a new Instagram handle must bring the tiktok entry along.
it.each<[string, User, Partial<ProfileForm>, Partial<User>]>([
  ['nothing if nothing has changed', ann, {}, {}],
  ['nothing if only spaces or an "@" differ', ann, { email: ' ann@example.com ', instagram: 'ann' }, {}],
  ['only the changed field', ann, { email: 'am@example.com' }, { email: 'am@example.com' }],
  ['a cleared text as null', ann, { bio: ' ' }, { bio: null }],
  [
    'a handle without its "@", together with the other networks',
    ann,
    { instagram: '@am' },
    {
      social: { instagram: 'am', tiktok: 'ann.dances' },
    },
  ],
  [
    'a handle instead of the profile address that was saved',
    { ...ann, social: { instagram: 'https://www.instagram.com/ann' } },
    { instagram: 'ann' },
    { social: { instagram: 'ann' } },
  ],
  ['no change to a relay address, which the form doesn’t show', hidden, { email: ' ', gender: 'f' }, { gender: 'f' }],
  ['a real address instead of the relay address', hidden, { email: 'ann@example.com' }, { email: 'ann@example.com' }],
])('saves %s', (_, user, edits, changes) => {
  expect(recordChanges(edited(user, edits), user)).toEqual(changes);
});

it.each<[string, string | null, string, string]>([
  ['a full number', '+27821110001', 'ZA', '0821110001'],
  ['a number without a dial code', '0821110001', defaultCountry.code, '0821110001'],
  ['a missing number', null, defaultCountry.code, ''],
])('splits %s into country and number', (_, phone, code, national) => {
  expect(formOf({ ...ann, phone })).toMatchObject({ country: country(code), phone: national });
});

// The unedited form holds ZA and 0821110001. A blank number isn't new, even together with another
// country.
it.each<[boolean, name: string, Partial<ProfileForm>]>([
  [false, 'without an edit', {}],
  [true, 'after a change of the number', { phone: '082 111 0002' }],
  [true, 'after a change of the country', { country: country('GB') }],
  [false, 'if the number is deleted', { phone: ' ', country: country('GB') }],
])('hasNewNumber returns %s %s', (isNew, _, edits) => {
  expect(hasNewNumber(edited(ann, edits), ann)).toBe(isNew);
});

it('shows unsaved edits together with changes made on another device', () => {
  // The bio equals the record's, so it isn't kept as an edit and the later "Dessert first." shows.
  // The e-mail differs, so the typed one outlasts the record's change to example.org.
  const typed = { firstName: 'An', bio: 'Dinner first.', email: 'am@example.com', phone: '0', country: country('GB') };
  // Turning the edits into text and back copies the country into a new object, yet the form must
  // show the list's own row.
  const left = JSON.parse(JSON.stringify(realEdits(typed, { ...ann, firstName: null })));
  const shown = editedForm(left, { ...ann, bio: 'Dessert first.', email: 'ann@example.org' });
  expect(shown).toMatchObject({ firstName: 'Ann', bio: 'Dessert first.', email: 'am@example.com', phone: '0' });
  expect(shown.country).toBe(country('GB'));
  // 0821110001 with ZA is how the form shows +27821110001, so nothing counts as edited.
  expect(realEdits({ phone: '0821110001', country: country('ZA') }, ann)).toEqual({});
});

// A profile address without a handle gives an empty text, while mila.com, which only resembles an
// address, stays as typed.
it.each([
  ['https://www.instagram.com/mila.eats?igsh=MzRlODBiNWFlZA==', 'mila.eats'],
  ['http://instagram.com/@mila.eats/reels/', 'mila.eats'],
  ['Instagram.com/mila.eats/', 'mila.eats'],
  [' www.tiktok.com/@mila.eats?lang=en ', 'mila.eats'],
  ['https://www.instagram.com/', ''],
  ['@mila.eats', 'mila.eats'],
  ['mila.com', 'mila.com'],
])('the handle in "%s" is "%s"', (typed, handle) => {
  expect(handleOf(typed)).toBe(handle);
});
