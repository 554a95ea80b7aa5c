import { RecordStatus } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Timeslot } from 'app/api/models/timeline';
import { localNotifications } from 'app/core/device/local-notifications';
import { translate } from 'app/core/language/texts';
import { type Reminder, reminderNumber } from 'app/shared/reminders/reminder';
import { slotStatus } from './slot-status';

const minute = 60_000;

/** A reminder ten minutes before a slot begins, or at once if less time is left. A tap opens the line-up. */
export function slotReminder({ id, title, startDate }: Timeslot, event: AnyEvent): Omit<Reminder, 'title'> {
  const start = new Date(startDate!).getTime();
  const minutes = Math.min(10, Math.ceil((start - Date.now()) / minute));
  const at = new Date(start - 10 * minute);
  return {
    id: id!,
    body: translate(minutes > 1 ? 'LOCALPUSH.slotSoon' : 'LOCALPUSH.slotVerySoon', { title, minutes }),
    at,
    exact: true,
    extra: { route: ['event', event.id!, event.type!], params: { feature: 'timeline' }, time: at.getTime() },
  };
}

/**
 * Updates the reminders that the user has set for acts, whenever a line-up is loaded. If an act's start has changed,
 * moves its reminder. If the event was cancelled or the act has begun, cancels the reminder.
 */
export async function moveSlotReminders(event: AnyEvent, timelines = event.timelines): Promise<void> {
  const slots = timelines?.flatMap(({ timeslots }) => timeslots ?? []).filter(({ id, startDate }) => id && startDate);
  if (!slots?.length) return;
  const pending = await localNotifications.pending();
  for (const slot of slots) {
    const reminder = slotReminder(slot, event);
    const known = pending.find(({ id }) => id === reminderNumber(slot.id!));
    const isOn = event.status !== RecordStatus.DELETED && slotStatus(slot) === 'PENDING';
    if (!known || (isOn && known.extra?.time === reminder.extra!.time)) continue;
    const { id, title } = known;
    if (isOn) await localNotifications.schedule({ ...reminder, id, title });
    else await localNotifications.cancel(id);
  }
}
