import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { dateAndHours } from 'app/events/event/event-when';
import type { When } from 'app/shared/event-dates/when-is';

/** The date and hours of an event: "5th Mar 8:00pm - 11:30pm". For a repeating event, the date includes the weekday. */
export function ownEventWhen({ type }: AnyEvent, when: When): string {
  if (type !== EventType.REPEAT) return inLines(dateAndHours(when));
  const { place, start, end } = when;
  const hours = [start, end].flatMap((time) => (time ? dateText(time, 'h:mma', place) : []));
  return inLines(`${dateText(start, 'dddd D MMMM', place)} ${hours.join(' - ')}`);
}

/**
 * Adds non-breaking spaces, so that hours such as "8:00pm - 11:30pm" stay on one line. If the event ends on another
 * day, each time stays beside its date.
 */
function inLines(when: string): string {
  if (/ - \d+:/.test(when)) return when.replace(' - ', '\xa0-\xa0');
  return when.replace(/ (?=\d+:)/g, '\xa0').replace(' - ', '\xa0- ');
}
