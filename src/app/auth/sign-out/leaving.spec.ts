import { sessionCopy } from '../session-copy';
import { type Leaving, staysAfter } from './leaving';

describe('staysAfter', () => {
  it.each<[key: string, after: Leaving[]]>([
    ['SELECTED_LANGUAGE', ['by hand', 'put out', 'account gone']],
    ['zelk-payment ann festival', ['by hand', 'put out']],
    ['zelk-reward ann#garden song', ['by hand', 'put out']],
    ['zelk-use ann claim', ['by hand', 'put out']],
    ['zelk-claim ben,festival,na', ['by hand', 'put out', 'account gone']],
    ['zelk-unsent-messages', ['put out']],
    ['zelkstorage-object-currentUser', []],
    [sessionCopy, []],
  ])('keeps %s after %j', (key, after) => {
    const ways: Leaving[] = ['by hand', 'put out', 'account gone'];
    expect(ways.filter((way) => staysAfter(way, key, 'ann'))).toEqual(after);
  });
});
