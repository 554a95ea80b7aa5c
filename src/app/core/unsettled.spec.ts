/*
 * Tests the one-week limit from both sides: after 6 days the cleanup keeps the entry, and after 8
 * days `read` returns null.
 */
import { forgetOldTries, unsettled } from './unsettled';

const day = 24 * 60 * 60 * 1000;

it('unsettled saves an attempt for a week', async () => {
  // Only `Date` is faked, so real timers still run for the storage.
  vi.useFakeTimers({ toFake: ['Date'] });
  const tries = unsettled<{ time: number }>('zelk-reward', { time: 0 });
  await tries.save('ann#garden song', { time: 5 });
  vi.advanceTimersByTime(6 * day);
  await forgetOldTries();
  expect(await tries.read('ann#garden song')).toMatchObject({ time: 5 });
  vi.advanceTimersByTime(2 * day);
  expect(await tries.read('ann#garden song')).toBeNull();
  vi.useRealTimers();
});
