import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { translate } from 'app/core/language/texts';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { wallClock } from 'app/core/utils/helpers/place-clock';
import { usualHours } from 'app/shared/event-dates/event-days';
import { hoursOn } from 'app/shared/event-dates/event-hours';
import { type When, isGone, whenIs } from 'app/shared/event-dates/when-is';

interface EventState {
  text: string;
  icon: string;
  color?: string;
}

/**
 * The line below an event's date, such as "You're going" or "This event has ended". Null if the event needs no such
 * line. `linked` is the occurrence that a friend's link has selected.
 */
export function eventState(event: AnyEvent, isGoing: boolean, linked?: When | null): EventState | null {
  const when = linked ?? whenIs(event);
  if (when && isGone(when)) return { text: translate('EVENTS.ended'), icon: 'time-outline' };
  const repeats = event.type === EventType.REPEAT;
  const isUsual = !repeats || !when || beginsAsUsual(event, when);
  // The page already shows the usual hours, so add the time only if this occurrence begins at another time.
  const day = repeats && when ? dateText(when.start, isUsual ? 'dddd D MMM' : 'dddd D MMM h:mma', when.place) : '';
  if (isGoing) {
    const text = translate(day ? 'EVENTS.goingOn' : 'EVENTS.going', { day });
    return { text, icon: 'checkmark-circle', color: 'success' };
  }
  if (!when) return { text: translate('EVENTS.noDates'), icon: 'time-outline' };
  if (linked) return { text: day, icon: 'calendar-outline' };
  // The page already shows a repeating event's weekdays. Add the next date only if the event has no fixed weekdays, or
  // if the next occurrence begins at another time than usual.
  if (!repeats || (isUsual && !event.daysOfWeek?.includes(-1))) return null;
  return { text: translate('EVENTS.nextOn', { day }), icon: 'calendar-outline' };
}

function beginsAsUsual(event: AnyEvent, { place, day, start }: When): boolean {
  const hours = hoursOn(event, day);
  const begun = wallClock(place, start).format('HH:mm');
  return (hours.length ? hours : [usualHours(event)]).some(({ startTime }) => startTime === begun);
}
