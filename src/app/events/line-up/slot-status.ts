import type { Timeslot } from 'app/api/models/timeline';
import { now } from 'app/core/clock';

export type SlotStatus = 'PENDING' | 'ACTIVE' | 'INACTIVE';

/**
 * Whether a slot is still to come, playing or over. Null if its start is unknown. A slot without an end never counts
 * as playing.
 */
export function slotStatus({ startDate, endDate }: Timeslot): SlotStatus | null {
  if (!startDate) return null;
  const time = now();
  if (time < new Date(startDate)) return 'PENDING';
  return endDate && time < new Date(endDate) ? 'ACTIVE' : 'INACTIVE';
}

export const isTimeslotNow = (slot: Timeslot) => slotStatus(slot) === 'ACTIVE';
