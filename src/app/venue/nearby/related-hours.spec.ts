import { relatedHours } from './related-hours';

const between = (type: 'open' | 'close', gte: number, lte: number) => ({ type, gte, lte });

describe('relatedHours', () => {
  it.each([
    ['BEFORE', { open: 18, close: 2 }, between('open', 13, 17)],
    ['BEFORE', { open: 17.5, close: 23 }, between('open', 12.5, 16.5)],
    ['BEFORE', { open: 3, close: 9 }, between('open', 20, 24)],
    ['BEFORE', { open: 0, close: 5 }, between('open', 19, 23)],
    ['AFTER', { open: 12, close: 20 }, between('close', 21, 24)],
    ['AFTER', { open: 12, close: 23 }, between('close', 0, 8)],
    ['AFTER', { open: 12, close: 0 }, between('close', 0, 8)],
    ['AFTER', { open: 18, close: 2 }, between('close', 3, 8)],
    ['OPEN', { closed: true }, between('close', 14, 24)],
    ['OPEN', null, between('close', 14, 24)],
    ['BEFORE', null, null],
    ['AFTER', { fullDay: true }, null],
  ] as const)('returns the hours for %s at a venue with %o', (kind, day, hours) => {
    expect(relatedHours(kind, day, 14)).toEqual(hours);
  });
});
