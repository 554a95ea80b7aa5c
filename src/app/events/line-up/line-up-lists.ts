import type { Timeline, Timeslot } from 'app/api/models/timeline';
import { dateText } from 'app/core/utils/helpers/date-texts';
import type { Place } from 'app/core/utils/helpers/place-clock';
import { plainLetters } from 'app/core/utils/helpers/text';
import { byStart, lineupOrder } from './lineup-order';

/** The rows of one stage in the line-up. */
export interface LineUpList {
  timeline: Timeline;
  rows: LineUpRow[];
}

interface LineUpRow {
  slot: Timeslot;
  /** The weekday, shown above the first slot of each day. */
  weekday?: string | null;
}

const day = 24 * 60 * 60 * 1000;

/**
 * For each stage, the slots that match the search term. If the line-up's last slot begins at least 24 hours after the
 * first one, the rows also contain weekdays.
 */
export function lineUpLists(timelines: Timeline[], term: string, place?: Place | null): LineUpList[] {
  const takesDays = daySpan(timelines.flatMap(({ timeslots }) => timeslots ?? [])) >= day;
  return timelines.map((timeline) => {
    const { timeslots, hideTimes } = timeline;
    const hasWeekdays = takesDays && !hideTimes;
    const slots = (hasWeekdays ? byStart : lineupOrder)(timeslots).filter((slot) => holds(slot, term));
    return { timeline, rows: hasWeekdays ? withWeekdays(slots, place) : slots.map((slot) => ({ slot })) };
  });
}

function withWeekdays(slots: Timeslot[], place?: Place | null): LineUpRow[] {
  const weekdays = slots.map(({ startDate }) => (startDate ? dateText(startDate, 'dddd', place) : null));
  return slots.map((slot, index) => ({
    slot,
    weekday: weekdays[index] === weekdays[index - 1] ? null : weekdays[index],
  }));
}

function holds({ title, description, genres, startTime, endTime }: Timeslot, term: string): boolean {
  const text = [title, description, ...(genres ?? []), startTime, endTime].join(' ');
  return plainLetters(text).includes(plainLetters(term.trim()));
}

/** The time from the earliest to the latest start, in milliseconds. */
function daySpan(timeslots: Timeslot[]): number {
  const starts = timeslots.flatMap(({ startDate }) => (startDate ? new Date(startDate).getTime() : []));
  return Math.max(...starts) - Math.min(...starts);
}
