import { EventType } from 'app/api/enums/app-enums';
import { translate } from 'app/core/language/texts';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { ownWhen } from 'app/events/attendance/own-when';
import { eventWhen } from 'app/events/event/event-when';
import type { OwnEvent } from 'app/my-events/own-event';

/** "5th Mar 8:00pm - 11:30pm"; the date of a repeating event also names its weekday. */
export function ownEventWhen(ownEvent: OwnEvent): string {
  const { event } = ownEvent;
  const when = ownWhen(ownEvent);
  if (!when) return '';
  const { place, start, end, hasChanged } = when;
  if (event.type !== EventType.REPEAT) return inLines(eventWhen({ ...event, startDate: start.toISOString() }));
  if (hasChanged) return translate('DATES.changed');
  const hours = [start, end].flatMap((time) => (time ? dateText(time, 'h:mma', place) : []));
  return inLines(`${dateText(start, 'dddd D MMMM', place)} ${hours.join(' - ')}`);
}

/** In large print the hours of an evening stand together on a line, and so does each end of a longer event. */
function inLines(when: string): string {
  if (/ - \d+:/.test(when)) return when.replace(' - ', '\xa0-\xa0');
  return when.replace(/ (?=\d+:)/g, '\xa0').replace(' - ', '\xa0- ');
}
