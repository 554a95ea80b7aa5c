import { DayOfWeekPipe } from './day-of-week.pipe';

describe('dayOfWeek', () => {
  const pipe = new DayOfWeekPipe();

  it.each([
    [[6, 0, 5], 'Friday, Saturday, Sunday', 'Fri, Sat, Sun'],
    [[3], 'Wednesday', 'Wed'],
    [0, 'Sunday', 'Sun'],
    ['4', 'Thursday', 'Thu'],
    [7, 'Everyday', 'Everyday'],
    [[8], 'Weekdays', 'Weekdays'],
    [-1, 'Various Dates', 'Various Dates'],
    [[], 'Everyday', 'Everyday'],
    [null, 'Everyday', 'Everyday'],
    [42, '', ''],
  ])('names %j', (days, long, short) => {
    expect([pipe.transform(days), pipe.transform(days, true)]).toEqual([long, short]);
  });

  it('reorders the list that it was given', () => {
    const days = [6, 0, 5];
    pipe.transform(days);
    expect(days).toEqual([5, 6, 0]);
  });
});
