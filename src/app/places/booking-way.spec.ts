import { bookingWay } from './booking-way';

const bookingUrl = 'https://example.com/book';

it.each([
  ['partner', { bookingProvider: 'DESIGNMYNIGHT', bookingProviderUsername: '42' }, bookingUrl],
  ['website', { bookingProvider: 'EMAIL' }, bookingUrl],
  ['email', { bookingProvider: 'EMAIL', type: 'PHONE' }, null],
  ['phone', { type: 'PHONE' }, null],
  ['booking-system-modal', { type: 'BOOKING' }, null],
  ['booking', { type: 'ENQUIRY', bookingProvider: 'OPENTABLE' }, null],
  ['booking', undefined, null],
] as const)('books by %s', (way, bookingConfig, url) => {
  expect(bookingWay({ bookingUrl: url, config: { bookingConfig } })).toBe(way);
});
