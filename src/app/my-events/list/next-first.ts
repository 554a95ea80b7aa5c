import { type ListedOwnEvent, hasDayCome } from '../own-event';

/** In milliseconds. The user is expected to have arrived this long after an event's start. */
const timeToArrive = 3 * 60 * 60 * 1000;

/** Puts today's next event first: one that is still to come, or has begun less than three hours ago. */
export function nextFirst<T extends Pick<ListedOwnEvent, 'when'>>(byDate: T[], now: Date): T[] {
  const next = byDate.find(({ when }) => {
    const isAhead = when.start.getTime() > now.getTime() - timeToArrive;
    return isAhead && !when.hasChanged && hasDayCome(when, now);
  });
  return next ? [next, ...byDate.filter((userEvent) => userEvent !== next)] : byDate;
}
