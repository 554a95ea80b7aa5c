/*
 * Runs `questionBeforeUse` on combinations of claim, known venues and offer type, and compares the
 * alert's title with the full English text. A single known venue is named only if `areAll` is
 * true; otherwise the question falls back to the business.
 */
import type { ClaimedOffer } from 'app/api/models/offer';
import { questionBeforeUse } from './question-before-use';

const entity = { title: 'The Blue Room' };
const publisher = { businessName: 'Night Garden' };
const [bar, café] = [{ title: 'Bar' }, { title: 'Café' }];

it.each<{ claim: ClaimedOffer; venues?: (typeof bar)[]; areAll?: boolean; asks: string; names?: string[] }>([
  { claim: { entity, publisher }, asks: 'Are you at The Blue Room?' },
  { claim: { publisher }, asks: "Are you at one of Night Garden's venues?" },
  { claim: { publisher }, venues: [bar], asks: 'Are you at Bar?' },
  { claim: { publisher }, venues: [bar, café], asks: 'Are you at one of these venues?', names: ['Bar', 'Café'] },
  { claim: { publisher }, venues: [bar], areAll: false, asks: "Are you at one of Night Garden's venues?" },
  { claim: { publisher, offer: { type: 'SHARE' } }, asks: 'Use this reward now?' },
  { claim: { publisher, offer: { type: 'SHARE' } }, venues: [bar], asks: 'Are you at Bar?' },
])('asks "$asks"', ({ claim, venues: known = [], areAll = true, asks, names = [] }) => {
  const [header, message] = questionBeforeUse(claim, { known, areAll });
  expect(header).toBe(asks);
  // The message lists venues one per line, so each name must be a whole line. Rows without `names`
  // pass with any message.
  expect(message.split('\n')).toEqual(expect.arrayContaining(names));
});
