import { EventType } from 'app/api/enums/app-enums';
import { dayjs } from 'app/core/utils/helpers/dates';
import { timeSpan } from 'app/events/dates/clock-text';
import type { EventDate } from 'app/events/dates/event-date';
import { eventWhen } from 'app/events/event/event-when';
import type { OwnEvent } from '../own-event';

/** When the user goes. Of a repeating event the phone may know only the start that was chosen. */
export function ownEventDate({ event, eventDate }: OwnEvent): EventDate {
  const chosen = new Date(eventDate ?? 0);
  if (event.type === EventType.REPEAT) {
    const at = (time: string) => new Date(`${dayjs(chosen).format('YYYY-MM-DD')}T${time}`);
    const { startTime, endTime } = event;
    return { start: startTime ? at(startTime) : chosen, end: endTime ? at(endTime) : null };
  }
  const { startDate, endDate } = event;
  return startDate ? { start: new Date(startDate), end: endDate ? new Date(endDate) : null } : { start: chosen };
}

/** "5th Mar 8:00pm - 11:30pm"; the date of a repeating event also names its weekday. */
export function ownEventWhen(ownEvent: OwnEvent): string {
  const { event } = ownEvent;
  const { start, end } = ownEventDate(ownEvent);
  if (event.type !== EventType.REPEAT) {
    return inLines(eventWhen({ ...event, startDate: start.toISOString(), endDate: end?.toISOString() }));
  }
  const day = dayjs(start);
  return inLines(`${day.format('dddd D MMMM')} ${timeSpan(day.format('HH:mm'), event.endTime)}`);
}

/** In large print the hours of an evening stand together on a line, and so does each end of a longer event. */
function inLines(when: string): string {
  if (/ - \d+:/.test(when)) return when.replace(' - ', '\xa0-\xa0');
  return when.replace(/ (?=\d+:)/g, '\xa0').replace(' - ', '\xa0- ');
}
