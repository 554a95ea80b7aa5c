/*
 * Checks which claims the `listed` filter lets through: those that have an offer and weren't
 * redeemed more than a day ago, judged by the server's time and not by the phone's.
 */
import type { ClaimedOffer } from 'app/api/models/offer';
import { learnTime } from 'app/api/server-clock';
import { ownClaims } from './own-claims';

const hoursAgo = (hours: number) => new Date(Date.now() - hours * 60 * 60 * 1000).toISOString();
const listed = (claims: ClaimedOffer[]) => ownClaims.listed!(claims, []);

it('lists claims that have an offer and are not used up', () => {
  const claims = [
    { id: 'not redeemed', offer: {}, activated: null },
    { id: 'redeemed 23 hours ago', offer: {}, activated: hoursAgo(23) },
    { id: 'redeemed 25 hours ago', offer: {}, activated: hoursAgo(25) },
    { id: 'without its offer', offer: null, activated: null },
  ];
  expect(listed(claims).map(({ id }) => id)).toEqual(['not redeemed', 'redeemed 23 hours ago']);
});

it('leaves out used-up claims even if the phone’s clock is set back', () => {
  const used = { offer: {}, activated: hoursAgo(25) };
  // The app has to learn the time before the clock goes back two hours. By the phone's clock the
  // claim is then only 23 hours old and would stay in the list.
  learnTime(new Date().toUTCString());
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() - 2 * 60 * 60 * 1000 });
  const claims = listed([used]);
  // Reset the server time that the app has learned, because other tests use it, too.
  vi.setSystemTime('1960-01-01T00:00:01Z');
  learnTime('1960-01-01');
  vi.useRealTimers();
  expect(claims).toEqual([]);
});
