import type { EntryKey } from 'app/core/device/calendar';
import { isSameEvent } from 'app/core/utils/calendar-entry';
import { ownWhen } from 'app/events/attendance/own-when';
import type { OwnEvent } from './own-event';

/**
 * Identifies the entries that the phone's calendar may have for one of the user's events. The first is for the event as
 * it is now. If it was renamed or moved after the user added it, the second is for the event as it was then.
 */
export function calendarKeys(ownEvent: OwnEvent): EntryKey[] {
  const when = ownWhen(ownEvent);
  if (!when) return [];
  const { title, eventDate, event } = ownEvent;
  const current = { title: event.title ?? '', startDate: when.start.getTime() };
  const added = { title: title ?? current.title, startDate: eventDate ?? current.startDate };
  return isSameEvent(current, added) ? [current] : [current, added];
}
