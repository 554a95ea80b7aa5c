import { type ListedOwnEvent, hasDayCome } from '../own-event';

/** So long after an event has begun, whoever went is there. */
const timeToArrive = 3 * 60 * 60 * 1000;

/** On top stands what to get ready for: an event that began long ago gives way to the next one of the same day. */
export function nextFirst<T extends Pick<ListedOwnEvent, 'when'>>(byDate: T[], now: Date): T[] {
  const next = byDate.find(({ when }) => {
    const isAhead = when.start.getTime() > now.getTime() - timeToArrive;
    return isAhead && !when.hasChanged && hasDayCome(when, now);
  });
  return next ? [next, ...byDate.filter((userEvent) => userEvent !== next)] : byDate;
}
