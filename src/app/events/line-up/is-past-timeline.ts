import type { Timeline } from 'app/api/models/timeline';
import { now } from 'app/core/clock';

/** Whether all line-ups of an event are over. */
export function isPastTimeline(timelines: Timeline[]): boolean {
  if (timelines[0]?.hideTimes) return false;
  const time = now();
  const slots = timelines.flatMap(({ timeslots }) => timeslots ?? []);
  return slots.every(({ endDate }) => !!endDate && new Date(endDate) <= time);
}
