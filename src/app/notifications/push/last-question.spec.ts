/*
 * Checks the 30-day window and that an unreadable saved date counts as no question.
 */
import { preferences } from 'app/core/device/preferences';
import { noteQuestion, wasAskedThisMonth } from './last-question';

const day = 24 * 60 * 60 * 1000;

it.each([
  { days: 29, counts: true },
  { days: 31, counts: false },
  { days: -400, counts: false },
])('wasAskedThisMonth is $counts $days days after the question', async ({ days, counts }) => {
  const now = Date.now();
  // Only `Date.now` is mocked. `new Date()` in `noteQuestion` still reads the real clock, so the
  // saved date lies `days` days before the mocked time, or 400 days after it for -400.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(now + days * day);
  await noteQuestion();
  expect(await wasAskedThisMonth()).toBe(counts);
  clock.mockRestore();
});

it('wasAskedThisMonth is false without a valid date', async () => {
  await preferences.clear();
  expect(await wasAskedThisMonth()).toBe(false);
  await noteQuestion();
  const [key] = await preferences.keys();
  // `Date.parse` returns NaN for this cut-off text, and a comparison with NaN is false.
  await preferences.set(key, '{"data');
  expect(await wasAskedThisMonth()).toBe(false);
});
