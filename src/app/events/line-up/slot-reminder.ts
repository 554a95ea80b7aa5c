import type { AnyEvent } from 'app/api/models/any-event';
import type { Timeslot } from 'app/api/models/timeline';
import { localNotifications } from 'app/core/device/local-notifications';
import { translate } from 'app/core/language/texts';
import { type Reminder, reminderNumber } from 'app/shared/reminders/reminder';
import { slotStatus } from './slot-status';

const minute = 60_000;

/** Ten minutes before a slot begins, or at once if that has passed. A tap on it opens the line-up. */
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

/** Whoever reads a line-up calls this: acts may have moved since the user asked for their reminders, which move along. */
export async function moveSlotReminders(event: AnyEvent, timelines = event.timelines): Promise<void> {
  const slots = timelines?.flatMap(({ timeslots }) => timeslots ?? []).filter(({ id, startDate }) => id && startDate);
  if (!slots?.length) return;
  const pending = await localNotifications.pending();
  for (const slot of slots) {
    const reminder = slotReminder(slot, event);
    const known = pending.find(({ id }) => id === reminderNumber(slot.id!));
    if (!known || known.extra?.time === reminder.extra!.time) continue;
    const { id, title } = known;
    if (slotStatus(slot) === 'PENDING') await localNotifications.schedule({ ...reminder, id, title });
    else await localNotifications.cancel(id);
  }
}
