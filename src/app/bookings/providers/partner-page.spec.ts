import { partnerPage } from './partner-page';

it.each([
  [1, undefined, 2],
  [null, undefined, 2],
  [4, undefined, 4],
  [1, { guests: '1' }, 1],
])(
  'for a minimum of %s people and the link parameters %j, asks the partner for a table for %i',
  (minBookingLimit, params, people) => {
    expect(partnerPage({ minBookingLimit }, params, null)).toContain(`&num_people=${people}&`);
  },
);
