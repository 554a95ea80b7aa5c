// This import only provides types. Without it, this test doesn't compile on its own.
import type {} from 'app/core/store/slots';
import { newProfile } from './social-profile';

const google = { names: [{ givenName: 'Goo', familyName: 'Gle' }], photos: [{ url: 'https://google/face' }] };
const facebook = { first_name: 'Face', birthday: '05/23/1990' };
const attributes = { sub: '7', email: 'ann@example.com', zoneinfo: 'token', given_name: 'Ann', family_name: 'Lee' };

beforeEach(() => {
  // Picks the response by the address, so a profile with the name `Goo` proves that Google was
  // asked, and `Face` that Facebook was.
  vi.stubGlobal('fetch', async (address: string) => Response.json(address.includes('google') ? google : facebook));
});
afterEach(() => vi.unstubAllGlobals());

// A user name with both prefixes, `Facebook_Google_1`, must load Google's profile. Facebook's
// birthday `05/23/1990` becomes `1990-05-23`. Apple's name comes from the sign-in attributes, and
// a phone number as the user name yields no name to check, only the e-mail address.
it.each([
  ['Google_1', { firstName: 'Goo', lastName: 'Gle', profilePicture: 'https://google/face' }],
  ['Facebook_Google_1', { firstName: 'Goo' }],
  ['Facebook_1', { firstName: 'Face', dob: '1990-05-23' }],
  ['SignInWithApple_1', { firstName: 'Ann', lastName: 'Lee', profilePicture: null }],
  ['+27821110003', {}],
])('loads a profile and an e-mail address for %s', async (username, expected) => {
  const profile = await newProfile({ username, attributes }, null);
  expect(profile).toMatchObject({ ...expected, email: 'ann@example.com' });
});

// Empty values are filtered out of the record before it is merged over the provider's profile. So
// `Annie` replaces `Goo`, while the empty last name and the null e-mail address let `Gle` and the
// address from the attributes through.
it('the record takes precedence over the provider, except for its empty fields', async () => {
  const record = { firstName: 'Annie', lastName: '', email: null, phone: '+27821110001' };
  expect(await newProfile({ username: 'Google_1', attributes }, record)).toMatchObject({
    firstName: 'Annie',
    lastName: 'Gle',
    email: 'ann@example.com',
    phone: '+27821110001',
  });
});
