import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { dateAt } from 'app/core/utils/helpers/place-clock';
import { type When, isGone, placeOf, whenIs } from 'app/shared/event-dates/when-is';
import { leadAction } from './lead-action';

/**
 * The occurrence of a repeating event that a friend's link has selected by its `start`, in milliseconds since 1970.
 * Null if it is over or no longer takes place: the page then shows the next occurrence.
 */
export function linkedDate(event: AnyEvent, start?: string): When | null {
  const moment = new Date(Number(start));
  if (event.type !== EventType.REPEAT || isNaN(moment.getTime())) return null;
  const when = whenIs(event, { start: moment, day: dateAt(placeOf(event), moment) });
  // If the app sells tickets for the event, accept only dates for which it has tickets. For example, if Friday's show
  // was moved to Saturday, a link to Friday is rejected.
  const isOn = when?.occurence || leadAction(event, false) !== 'buy';
  return when && isOn && !when.hasChanged && !isGone(when) ? when : null;
}
