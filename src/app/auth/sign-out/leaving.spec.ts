/*
 * Checks, for one preference at a time, after which kinds of sign-out it stays on the phone.
 */
import { sessionCopy } from '../session-copy';
import { type Leaving, staysAfter } from './leaving';

describe('staysAfter', () => {
  // The user who leaves is "ann". Ben's claim stays even if her account is deleted, because
  // `staysAfter` reads the owner "ben" from the key and then applies the rules for "by hand".
  it.each<[name: string, key: string, after: Leaving[]]>([
    ['the language after every sign-out', 'SELECTED_LANGUAGE', ['by hand', 'put out', 'account gone']],
    ['the user’s payments unless the account is deleted', 'zelk-payment ann festival', ['by hand', 'put out']],
    ['the user’s rewards unless the account is deleted', 'zelk-reward ann#garden song', ['by hand', 'put out']],
    ['the user’s used claims unless the account is deleted', 'zelk-use ann claim', ['by hand', 'put out']],
    [
      'another user’s claims after every sign-out',
      'zelk-claim ben,festival,na',
      ['by hand', 'put out', 'account gone'],
    ],
    ['unsent messages only if the session has ended', 'zelk-unsent-messages', ['put out']],
    ['no copy of the user’s record', 'zelkstorage-object-currentUser', []],
    ['no copy of the session', sessionCopy, []],
  ])('keeps %s', (_, key, after) => {
    // `filter` keeps this order, so the lists in the table must follow it, too.
    const ways: Leaving[] = ['by hand', 'put out', 'account gone'];
    expect(ways.filter((way) => staysAfter(way, key, 'ann'))).toEqual(after);
  });
});
