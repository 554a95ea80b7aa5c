/*
 * Checks the opening-hours filter for each kind of nearby venue, above all around midnight, where
 * the hours start again from 0.
 */
import { relatedHours } from './related-hours';

const between = (type: 'open' | 'close', gte: number, lte: number) => ({ type, gte, lte });

describe('relatedHours', () => {
  // Each case lists the kind, a description for the test's name, the hours of the day and the
  // expected filter. Midnight counts as 24: opening at 0 gives 24 - 5 = 19 to 23, and closing at 0
  // is later than 21, so the range starts at 0.
  it.each([
    ['BEFORE', 'open from 18:00 to 2:00', { open: 18, close: 2 }, between('open', 13, 17)],
    ['BEFORE', 'open from 17:30 to 23:00', { open: 17.5, close: 23 }, between('open', 12.5, 16.5)],
    ['BEFORE', 'open from 3:00 to 9:00', { open: 3, close: 9 }, between('open', 20, 24)],
    ['BEFORE', 'open from 0:00 to 5:00', { open: 0, close: 5 }, between('open', 19, 23)],
    ['AFTER', 'open from 12:00 to 20:00', { open: 12, close: 20 }, between('close', 21, 24)],
    ['AFTER', 'open from 12:00 to 23:00', { open: 12, close: 23 }, between('close', 0, 8)],
    ['AFTER', 'open from 12:00 to 0:00', { open: 12, close: 0 }, between('close', 0, 8)],
    ['AFTER', 'open from 18:00 to 2:00', { open: 18, close: 2 }, between('close', 3, 8)],
    ['OPEN', 'closed today', { closed: true }, between('close', 14, 24)],
    ['OPEN', 'with unknown hours', null, between('close', 14, 24)],
    ['BEFORE', 'with unknown hours', null, null],
    ['AFTER', 'open all day', { fullDay: true }, null],
  ] as const)('returns the hours for %s at a venue %s', (kind, _, day, hours) => {
    // The current hour, 14, affects the "OPEN" cases only.
    expect(relatedHours(kind, day, 14)).toEqual(hours);
  });
});
