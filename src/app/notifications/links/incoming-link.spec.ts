/*
 * Runs the link functions on plain strings, with no Angular setup. The tables cover parsing first,
 * since the other functions build on `readLink` or on the same comparison of scheme and host, then
 * ownership, long links, the need to sign in, and the answer of a sign-in page.
 */
import { addressBehind, isOwnAddress, needsUser, readLink, signInAnswer } from './incoming-link';

const website = 'https://zelk-trovane.example';
/**
 * The inner address is encoded so that its own `&from=mail` stays part of `link` and doesn't
 * become a parameter of the outer address.
 */
const longLink = `https://app.zelk-trovane.example/?link=${encodeURIComponent(`${website}/event?id=jazz&from=mail`)}`;

describe('incoming links', () => {
  // The query is cut off at the first "?" before the last "/" is looked for, so "1/2 price?"
  // survives as a message. In the web app, a path with more than one part is the key as a whole,
  // and `id` then stays among the parameters; `/place?id=1` has a single part and is read like any
  // other link.
  it.each([
    [`${website}/event?from=mail&id=jazz`, 'event', 'jazz', { from: 'mail' }],
    [`${website}/zododu?id=jos%C3%A9`, 'zododu', 'josé', {}],
    [`${website}/gift?id=1&message=1/2 price?`, 'gift', '1', { message: '1/2 price?' }],
    ['com.app.zelk://event-invite?id=ann#jazz', 'event-invite', 'ann#jazz', {}],
    ['com.app.zelk://welcome/?code=12&state=34==', '', '', { code: '12', state: '34==' }],
    [`${website}/Ab3dE`, 'Ab3dE', '', {}],
    ['https://web.zelk-trovane.example/place?id=1&type=menu', 'place', '1', { type: 'menu' }],
    ['https://web.zelk-trovane.example/event/jazz/DEFAULT?id=1', 'event/jazz/DEFAULT', '', { id: '1' }],
    ['https://web.zelk-trovane.example/place/bar;stackPage=2', 'place/bar', '', {}],
    [website, '', '', {}],
  ])('%s has the key "%s" and the id "%s"', (address, key, id, params) => {
    expect(readLink(address)).toEqual({ key, id, params });
  });

  // The whole host has to match, so an own address that is only a prefix, a user name before "@"
  // or a query value doesn't count. A text without a scheme has no site at all.
  it.each([
    [`${website}/place?id=1`, true],
    [website, true],
    ['https://web.zelk-trovane.example/place?id=1', true],
    ['https://share.zelk-trovane.example/Ab3dE', true],
    [longLink, true],
    ['com.app.zelk://place?id=1', true],
    ['https://app.zelk-trovane.example.evil.example/place?id=1', false],
    [`${website}@evil.example/place?id=1`, false],
    ['https://play.google.com/store/apps/details?id=com.app.zelk', false],
    [`https://evil.example/?next=${website}/place?id=1`, false],
    ['4711-0815', false],
  ])('%s is an address of the app: %s', (address, own) => {
    expect(isOwnAddress(address)).toBe(own);
  });

  it('addressBehind returns the address that a long link leads to', () => {
    expect(addressBehind(longLink)).toBe(`${website}/event?id=jazz&from=mail`);
    // A parameter named `link` is followed only on the dynamic link hosts and only if the path is
    // empty; here it is ordinary data.
    expect(addressBehind(`${website}/gift?id=1&link=elsewhere`)).toBe(`${website}/gift?id=1&link=elsewhere`);
  });

  // Only the key decides whether a link leads to signing in, so "welcome" inside a message changes
  // nothing. Scanning lifts the requirement for website links, but not for dynamic links.
  it.each([
    { name: 'a link to the website', address: `${website}/event?id=1`, user: true, scanned: false },
    {
      name: 'a link with the text "welcome"',
      address: `${website}/event?id=1&message=welcome`,
      user: true,
      scanned: false,
    },
    { name: 'a link to the welcome page', address: `${website}/welcome?invitedBy=ann`, user: false, scanned: false },
    { name: 'a long link', address: longLink, user: true, scanned: true },
    { name: 'a link with the app’s own scheme', address: 'com.app.zelk://event?id=1', user: false, scanned: false },
  ])('$name needs a signed-in user: $user; when scanned: $scanned', ({ address, user, scanned }) => {
    expect([needsUser(address), needsUser(address, true)]).toEqual([user, scanned]);
  });

  // The "#_=_" has to go before parsing, or it would end up in `state`. A `code` isn't enough
  // either: the address must start with the app's scheme or the redirect URL.
  it.each([
    ['com.app.zelk://welcome/?code=12&state=34', 'code=12&state=34'],
    ['com.app.zelk://welcome/?code=12&state=34#_=_', 'code=12&state=34'],
    ['com.app.zelk://welcome/?invitedBy=ann', undefined],
    [`${website}/place?id=1&code=SUMMER`, undefined],
  ])('the sign-in parameters of %s are %s', (address, answer) => {
    expect(signInAnswer(address)?.toString()).toBe(answer);
  });
});
