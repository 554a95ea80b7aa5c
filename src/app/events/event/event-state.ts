import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { translate } from 'app/core/language/texts';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { eventDate, isOver } from 'app/shared/event-dates/event-date';

interface EventState {
  text: string;
  icon: string;
  color?: string;
}

/** What there is to say about an event at the moment, beside its date. */
export function eventState(event: AnyEvent, isGoing: boolean): EventState | null {
  const date = eventDate(event);
  if (isOver(date)) return { text: translate('EVENTS.ended'), icon: 'time-outline' };
  const repeats = event.type === EventType.REPEAT;
  const day = repeats && date ? dateText(date.start, 'dddd D MMM') : '';
  if (isGoing) {
    const text = translate(day ? 'EVENTS.goingOn' : 'EVENTS.going', { day });
    return { text, icon: 'checkmark-circle', color: 'success' };
  }
  if (!date) return { text: translate('EVENTS.noDates'), icon: 'time-outline' };
  // Other repeating events name their weekdays.
  if (!repeats || !event.daysOfWeek?.includes(-1)) return null;
  return { text: translate('EVENTS.nextOn', { day }), icon: 'calendar-outline' };
}
