import type { User } from 'app/api/models/user';
import { COUNTRY_CODES, defaultCountry } from 'app/auth/country-codes/country-codes';
import { environment } from 'environments/environment';
import { type ProfileForm, editedForm, formOf, handleOf, hasNewNumber, realEdits, recordChanges } from './profile-form';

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
const edited = (user: User, edits: Partial<ProfileForm>) => ({ ...formOf(user), ...edits });

it.each<[string, User, Partial<ProfileForm>, Partial<User>]>([
  ['nothing, when nothing has changed', ann, {}, {}],
  ['nothing of a field that reads as before', ann, { email: ' ann@example.com ', instagram: 'ann' }, {}],
  ['only what has changed', ann, { email: 'am@example.com' }, { email: 'am@example.com' }],
  ['an emptied text as null', ann, { bio: ' ' }, { bio: null }],
  [
    'a handle without its "@", beside the other networks',
    ann,
    { instagram: '@am' },
    {
      social: { instagram: 'am', tiktok: 'ann.dances' },
    },
  ],
  [
    'a handle in place of the address that was saved for one',
    { ...ann, social: { instagram: 'https://www.instagram.com/ann' } },
    { instagram: 'ann' },
    { social: { instagram: 'ann' } },
  ],
  ['no relay address that the user never saw', hidden, { email: ' ', gender: 'f' }, { gender: 'f' }],
  ['a real address in place of the relay', hidden, { email: 'ann@example.com' }, { email: 'ann@example.com' }],
])('the record takes %s', (_, user, edits, changes) => {
  expect(recordChanges(edited(user, edits), user)).toEqual(changes);
});

it.each<[string, string | null, string, string]>([
  ['a full number', '+27821110001', 'ZA', '0821110001'],
  ['a number that tells no country', '0821110001', defaultCountry.code, '0821110001'],
  ['none', null, defaultCountry.code, ''],
])('%s shows in its parts', (_, phone, code, national) => {
  expect(formOf({ ...ann, phone })).toMatchObject({ country: country(code), phone: national });
});

it.each<[boolean, Partial<ProfileForm>]>([
  [false, {}],
  [true, { phone: '082 111 0002' }],
  [true, { country: country('GB') }],
  [false, { phone: ' ', country: country('GB') }],
])('there is a new number: %s, with %o', (isNew, edits) => {
  expect(hasNewNumber(edited(ann, edits), ann)).toBe(isNew);
});

it('shows what the user has changed and left, beside what has changed elsewhere meanwhile', () => {
  const typed = { firstName: 'An', bio: 'Dinner first.', email: 'am@example.com', phone: '0', country: country('GB') };
  const left = JSON.parse(JSON.stringify(realEdits(typed, { ...ann, firstName: null })));
  const shown = editedForm(left, { ...ann, bio: 'Dessert first.', email: 'ann@example.org' });
  expect(shown).toMatchObject({ firstName: 'Ann', bio: 'Dessert first.', email: 'am@example.com', phone: '0' });
  expect(shown.country).toBe(country('GB'));
  expect(realEdits({ phone: '0821110001', country: country('ZA') }, ann)).toEqual({});
});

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
