import { EventType } from 'app/api/enums/app-enums';
import { dayjs } from 'app/core/utils/helpers/dates';
import type { AnyEvent } from '../any-event';
import { eventDate, isOver } from '../dates/event-date';

interface EventState {
  text: string;
  icon: string;
  color?: string;
}

/** What there is to say about an event at the moment, beside its date. */
export function eventState(event: AnyEvent, isGoing: boolean): EventState | null {
  const date = eventDate(event);
  if (isOver(date)) return { text: 'This event has ended', icon: 'time-outline' };
  const repeats = event.type === EventType.REPEAT;
  const day = repeats && date ? dayjs(date.start).format('dddd D MMM') : '';
  if (isGoing) return { text: `You're going${day && ` on ${day}`}`, icon: 'checkmark-circle', color: 'success' };
  if (!date) return { text: 'No dates at the moment', icon: 'time-outline' };
  // Other repeating events name their weekdays.
  return repeats && event.daysOfWeek?.includes(-1) ? { text: `Next on ${day}`, icon: 'calendar-outline' } : null;
}
