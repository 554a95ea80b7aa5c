/*
 * Checks which offers a venue's page lists and in what order, for a venue with offers of its own
 * and of its publisher.
 */
import { RecordStatus } from 'app/api/enums/app-enums';
import type { SpecialOffer } from 'app/api/models/offer';
import { offersOf } from './venue-offers';

const page = (...items: SpecialOffer[]) => ({ items, nextToken: null });

it('shows only current offers, and those that can be claimed at once first', () => {
  const status = RecordStatus.ACTIVE;
  const offers = page(
    { id: 'for a visit', type: 'CHECKIN_OFFER', status },
    { id: 'over', type: 'OFFER', status: RecordStatus.INACTIVE },
    { id: 'ended', type: 'OFFER', status, endDate: '2015-06-15' },
    { id: 'lunch', type: 'OFFER', status },
    { id: 'song', type: 'PERK', status },
  );
  const publisher = {
    offers: page(
      { id: 'cloakroom', type: 'PERK', status },
      { id: 'coat', type: 'PERK', status, endDate: '2015-06-15' },
    ),
  };
  // The sort is stable, so lunch and song keep their order, while the offer for a visit moves from
  // first place to behind them. The publisher's offers come last, whatever their type.
  expect(offersOf({ offers, publisher }).map(({ id }) => id)).toEqual(['lunch', 'song', 'for a visit', 'cloakroom']);
  expect(offersOf({ offers: null, publisher: null })).toEqual([]);
});
