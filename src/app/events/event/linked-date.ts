import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { dateAt } from 'app/core/utils/helpers/place-clock';
import { type When, isGone, placeOf, whenIs } from 'app/shared/event-dates/when-is';
import { leadAction } from './lead-action';

/**
 * The date of a repeating event that a friend's link names, in milliseconds. Null when that is over, or when the event has
 * left it: its next date counts then, as it does for a link without one.
 */
export function linkedDate(event: AnyEvent, start?: string): When | null {
  const moment = new Date(Number(start));
  if (event.type !== EventType.REPEAT || isNaN(moment.getTime())) return null;
  const when = whenIs(event, { start: moment, day: dateAt(placeOf(event), moment) });
  // Tickets are sold for dates with a record alone. One that was moved leaves its usual evening behind.
  const isOn = when?.occurence || leadAction(event, false) !== 'buy';
  return when && isOn && !when.hasChanged && !isGone(when) ? when : null;
}
