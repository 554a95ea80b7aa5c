import { isGoing } from 'app/api/models/is-going';
import type { UserEvent } from 'app/api/models/user-event';
import { translate } from 'app/core/language/texts';
import { clockAt, wallClock } from 'app/core/utils/helpers/place-clock';
import { isWholeDay } from 'app/shared/event-dates/when-is';
import { type PendingReminder, type Reminder, dayBefore, isThatNight } from 'app/shared/reminders/reminder';
import { type PlannedEvent, plannedEvents } from './own-events';

const twoDays = 48 * 60 * 60 * 1000;

/**
 * Whether a reminder is for an event. Earlier versions stored no type. Their event reminders open the event's page
 * without parameters, unlike the reminders of acts in a line-up.
 */
export function isEventReminder({ extra }: PendingReminder): boolean {
  return extra?.type === 'event' || (extra?.route?.[0] === 'event' && !extra.params);
}

/**
 * Reminders on the day before the user's events. An event that was added less than two days before its reminder gets
 * none.
 */
export function eventReminders(userEvents: UserEvent[]): Reminder[] {
  return plannedEvents(userEvents)
    .filter(isGoing)
    .flatMap((planned) => reminderOf(planned) ?? []);
}

/**
 * Null if the event no longer takes place on the user's date, or was added too late. A tap on the reminder opens the
 * user's own page of the event, which still exists after a cancellation.
 */
function reminderOf({ id: userEventId, createdAt, event, when }: PlannedEvent): Reminder | null {
  const { place, start, hasChanged } = when;
  const at = dayBefore(place, start, wallClock(place, start).minute());
  if (hasChanged || at.getTime() - (createdAt ?? 0) < twoDays) return null;

  const { title, entity } = event;
  const text = isThatNight(place, start) && !isWholeDay(when) ? 'LOCALPUSH.eventTonight' : 'LOCALPUSH.eventReminder';
  const time = clockAt(place, start).format('h:mm a');
  const body = translate(text, { place: entity?.title ?? title, event: title, time });
  const extra = { type: 'event', route: ['my-event', userEventId!], time: at.getTime() };
  return { id: userEventId!, title: title!, body, at, extra };
}
