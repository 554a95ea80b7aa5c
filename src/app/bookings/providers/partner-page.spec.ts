/*
 * Checks which party size reaches the partner's link: the one in the followed link, else the
 * larger of two and the venue's minimum.
 */
import { partnerPage } from './partner-page';

it.each([
  ['a table for two, even if the venue accepts single guests', 1, undefined, 2],
  ['a table for two if the venue has no minimum', null, undefined, 2],
  ["the venue's minimum if that is larger than two", 4, undefined, 4],
  ['the party size of the link', 1, { guests: '1' }, 1],
])('asks the partner for %s', (_, minBookingLimit, params, people) => {
  // The "&" on both sides makes the number match as a whole: 2 wouldn't match 24.
  expect(partnerPage({ minBookingLimit }, params, null)).toContain(`&num_people=${people}&`);
});
