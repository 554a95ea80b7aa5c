import { isGoing } from 'app/api/models/is-going';
import type { UserEvent } from 'app/api/models/user-event';
import { translate } from 'app/core/language/texts';
import { clockAt, wallClock } from 'app/core/utils/helpers/place-clock';
import { isWholeDay } from 'app/shared/event-dates/when-is';
import { type PendingReminder, type Reminder, dayBefore, isThatNight } from 'app/shared/reminders/reminder';
import { type PlannedEvent, plannedEvents } from './own-events';

const twoDays = 48 * 60 * 60 * 1000;

/**
 * Whether a reminder is for an event, not for an act in its line-up. Event reminders saved by earlier versions of the
 * app have no type, but unlike the reminders for acts, their link has no parameters.
 */
export function isEventReminder({ extra }: PendingReminder): boolean {
  return extra?.type === 'event' || (extra?.route?.[0] === 'event' && !extra.params);
}

/**
 * The reminders for the user's events, each on the day before the event. If the user added an event only shortly
 * before, there is no reminder for it.
 */
export function eventReminders(userEvents: UserEvent[]): Reminder[] {
  return plannedEvents(userEvents)
    .filter(isGoing)
    .flatMap((planned) => reminderOf(planned) ?? []);
}

/**
 * The reminder for an event. Null if the event no longer takes place on the day that the user chose, or if the user
 * added it too late.
 */
function reminderOf({ id: userEventId, createdAt, event, when }: PlannedEvent): Reminder | null {
  const { place, start, hasChanged } = when;
  const at = dayBefore(place, start, wallClock(place, start).minute());
  if (hasChanged || at.getTime() - (createdAt ?? 0) < twoDays) return null;

  const { title, entity } = event;
  const text = isThatNight(place, start) && !isWholeDay(when) ? 'LOCALPUSH.eventTonight' : 'LOCALPUSH.eventReminder';
  const time = clockAt(place, start).format('h:mm a');
  const body = translate(text, { place: entity?.title ?? title, event: title, time });
  // Open the event in the user's own events: if the event is cancelled, its public page no longer exists.
  const extra = { type: 'event', route: ['my-event', userEventId!], time: at.getTime() };
  return { id: userEventId!, title: title!, body, at, extra };
}
