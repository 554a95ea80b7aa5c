import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { UserEvent } from 'app/api/models/user-event';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { dayjs } from 'app/core/utils/helpers/dates';
import { timeSpan } from 'app/shared/event-dates/clock-text';
import { type EventDate, eventDate, fromStart } from 'app/shared/event-dates/event-date';
import { eventWhen } from '../event/event-when';

type Attendance = Pick<UserEvent, 'eventDate'> & { event: AnyEvent };

/**
 * When the user goes, by what is known of the event now: it may have been moved since. Of a repeating event the chosen
 * day holds, and the phone may know only its start.
 */
export function ownEventDate({ event, ...attendance }: Attendance): EventDate {
  const chosen = dayjs(attendance.eventDate ?? 0);
  if (event.type !== EventType.REPEAT) return eventDate(event) ?? { start: chosen.toDate() };
  const { startTime, endTime, daysOfWeek } = event;
  const usual = startTime ? dayjs(`${chosen.format('YYYY-MM-DD')}T${startTime}`) : chosen;
  // On various dates it may begin at various hours, too, and nothing tells when it ends then.
  if (daysOfWeek?.includes(-1) && !usual.isSame(chosen)) return { start: chosen.toDate() };
  return endTime ? fromStart(usual, endTime) : { start: usual.toDate() };
}

/** "5th Mar 8:00pm - 11:30pm"; the date of a repeating event also names its weekday. */
export function ownEventWhen(ownEvent: Attendance): string {
  const { event } = ownEvent;
  const { start, end } = ownEventDate(ownEvent);
  if (event.type !== EventType.REPEAT) {
    return inLines(eventWhen({ ...event, startDate: start.toISOString(), endDate: end?.toISOString() }));
  }
  const [from, to] = [start, end].map((time) => time && dayjs(time).format('HH:mm'));
  return inLines(`${dateText(start, 'dddd D MMMM')} ${timeSpan(from, to)}`);
}

/** In large print the hours of an evening stand together on a line, and so does each end of a longer event. */
function inLines(when: string): string {
  if (/ - \d+:/.test(when)) return when.replace(' - ', '\xa0-\xa0');
  return when.replace(/ (?=\d+:)/g, '\xa0').replace(' - ', '\xa0- ');
}
