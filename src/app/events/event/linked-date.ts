import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { dateAt } from 'app/core/utils/helpers/place-clock';
import { type When, isGone, placeOf, whenIs } from 'app/shared/event-dates/when-is';
import { leadAction } from './lead-action';

/**
 * The date of a repeating event in a friend's link. `start` is in milliseconds since 1970. Null if the date is over
 * or has been dropped: the next date then counts, as without a link.
 */
export function linkedDate(event: AnyEvent, start?: string): When | null {
  const moment = new Date(Number(start));
  if (event.type !== EventType.REPEAT || isNaN(moment.getTime())) return null;
  const when = whenIs(event, { start: moment, day: dateAt(placeOf(event), moment) });
  // Tickets are sold only for dates with a record. If such a date was moved, its usual evening no longer counts.
  const isOn = when?.occurence || leadAction(event, false) !== 'buy';
  return when && isOn && !when.hasChanged && !isGone(when) ? when : null;
}
