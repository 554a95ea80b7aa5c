/*
 * Checks how an address is split into a route path and query parameters, and which addresses
 * belong to the app or need a signed-in user.
 */
import { isOwnAddress, needsUser, targetOf } from './incoming-link';

describe('address from outside', () => {
  // The list screen keeps `id` among its query parameters, while the other screens move it into
  // the path. In the last row nothing follows the final slash but the query, so "welcome" isn't
  // the key.
  it.each([
    ['https://zelk-trovane.example/place?id=the-blue-room', 'place/the-blue-room', {}],
    ['https://zelk-trovane.example/event?id=jazz&from=mail', 'event/jazz/DEFAULT', { from: 'mail' }],
    ['https://zelk-trovane.example/repeat-event?id=quiz', 'event/quiz/REPEAT', {}],
    ['https://zelk-trovane.example/zododu?id=jos%C3%A9', 'zododu/u/josé', { id: 'josé' }],
    ['https://zelk-trovane.example/welcome?invitedBy=ann', 'welcome', { invitedBy: 'ann' }],
    ['com.app.zelk://welcome/?code=12&state=34', '', { code: '12', state: '34' }],
  ])('%s names the screen "%s"', (address, path, queryParams) => {
    // An empty path becomes `['']` here, which is also what `targetOf` returns for an empty key.
    expect(targetOf(address)).toEqual({ path: path.split('/'), queryParams });
  });

  it.each([
    { address: 'https://zelk-trovane.example/place?id=1', own: true, user: true },
    { address: 'https://zelk-trovane.example/welcome?invitedBy=ann', own: true, user: false },
    { address: 'com.app.zelk://place?id=1', own: true, user: false },
    { address: 'https://elsewhere.example/place?id=1', own: false, user: false },
  ])('$address: own $own, needs a user $user', ({ address, own, user }) => {
    expect([isOwnAddress(address), needsUser(address)]).toEqual([own, user]);
  });
});
