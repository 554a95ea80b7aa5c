import type { Timeslot } from 'app/api/models/timeline';
import { isTimeslotNow, slotStatus } from './slot-status';

/**
 * Sorts the slots by start; slots without a start come last. If the first slot has no start, assumes that the line-up
 * has no times at all, and keeps its order.
 */
export function byStart(timeslots: Timeslot[] | null | undefined): Timeslot[] {
  if (!timeslots?.[0]?.startDate) return timeslots ?? [];
  return timeslots.toSorted((one, other) => startOf(one) - startOf(other));
}

/** The slots sorted by start, except that the slot that is playing comes first. */
export function lineupOrder(timeslots: Timeslot[] | null | undefined): Timeslot[] {
  const slots = byStart(timeslots);
  const isRunning = isTimeslotNow({ startDate: slots.at(0)?.startDate, endDate: slots.at(-1)?.endDate });
  const playing = isRunning && slots.find(isTimeslotNow);
  return playing ? [playing, ...slots.filter((slot) => slot !== playing)] : slots;
}

/**
 * The slot that is playing and the ones after it, at most `count` in all. If all slots are over, the first `count`
 * slots.
 */
export function nextSlots(timeslots: Timeslot[] | null | undefined, count: number): Timeslot[] {
  const slots = lineupOrder(timeslots);
  const ahead = slots.filter((slot) => slotStatus(slot) !== 'INACTIVE');
  return (ahead.length ? ahead : slots).slice(0, count);
}

const startOf = ({ startDate }: Timeslot) => (startDate ? new Date(startDate).getTime() : Infinity);
