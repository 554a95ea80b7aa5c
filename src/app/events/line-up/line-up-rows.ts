import type { Timeline, Timeslot } from 'app/api/models/timeline';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { plainLetters } from 'app/core/utils/helpers/text';
import { lineupOrder } from './lineup-order';

export interface LineUpRow {
  slot: Timeslot;
  /** Stands above the slot where another day begins. */
  weekday?: string | null;
}

const day = 24 * 60 * 60 * 1000;

/** What a line-up shows: its slots that hold the term, with weekdays if it takes a day or more. */
export function lineUpRows({ timeslots, hideTimes }: Timeline, term: string): LineUpRow[] {
  const slots = lineupOrder(timeslots).filter((slot) => holds(slot, term));
  if (hideTimes || daySpan(timeslots ?? []) < day) return slots.map((slot) => ({ slot }));
  return slots.map((slot, index) => {
    const weekday = weekdayOf(slot);
    return { slot, weekday: weekday === weekdayOf(slots[index - 1]) ? null : weekday };
  });
}

function holds({ title, description, genres, startTime, endTime }: Timeslot, term: string): boolean {
  const text = [title, description, ...(genres ?? []), startTime, endTime].join(' ');
  return plainLetters(text).includes(plainLetters(term.trim()));
}

/** From the earliest to the latest start. */
function daySpan(timeslots: Timeslot[]): number {
  const starts = timeslots.flatMap(({ startDate }) => (startDate ? new Date(startDate).getTime() : []));
  return Math.max(...starts) - Math.min(...starts);
}

function weekdayOf(slot: Timeslot | undefined): string | null {
  return slot?.startDate ? dateText(slot.startDate, 'dddd') : null;
}
