/*
 * Turns the demo cities into `City` records and counts the active venues of each.
 */
import { slugOf } from '../shared/demo-words.ts';
import { venues } from '../venues/demo.ts';
import { cities } from './demo-places.ts';

const created = '2023-02-01T08:00:00.000Z';

/**
 * `currency` is taken out of `city` because the spread at the end would otherwise replace the code
 * with the whole object.
 */
export const records = {
  City: cities.map(({ timezone: _timezone, streets: _streets, phonePrefix: _phonePrefix, currency, ...city }) => ({
    id: slugOf(city.title),
    city: city.title,
    status: 'ACTIVE',
    currency: currency.code,
    venueCount: venues.filter((venue) => venue.city === city.title && venue.status === 'ACTIVE').length,
    createdAt: created,
    updatedAt: created,
    ...city,
  })),
};
