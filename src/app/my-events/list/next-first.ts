import { dayjs } from 'app/core/utils/helpers/dates';
import type { OwnEvent } from '../own-event';

/** So long after an event has begun, whoever went is there. */
const hoursToArrive = 3;

/** On top stands what to get ready for: an event that began long ago gives way to the next one of the same day. */
export function nextFirst(byDate: OwnEvent[], now: Date): OwnEvent[] {
  const [earliest, latest] = [dayjs(now).subtract(hoursToArrive, 'hours'), dayjs(now).endOf('day')];
  const next = byDate.find(({ eventDate }) => earliest.isBefore(eventDate) && latest.isAfter(eventDate));
  return next ? [next, ...byDate.filter((userEvent) => userEvent !== next)] : byDate;
}
