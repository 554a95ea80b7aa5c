import type { AnyEvent } from 'app/api/models/any-event';
import type { Timeslot } from 'app/api/models/timeline';
import { translate } from 'app/core/language/texts';
import type { Reminder } from 'app/shared/reminders/reminder';

const minute = 60_000;

/** Ten minutes before a slot begins, or at once if that has passed. A tap on it opens the line-up. */
export function slotReminder({ id, title, startDate }: Timeslot, event: AnyEvent): Omit<Reminder, 'title'> {
  const start = new Date(startDate!).getTime();
  const minutes = Math.min(10, Math.ceil((start - Date.now()) / minute));
  return {
    id: id!,
    body: translate(minutes > 1 ? 'LOCALPUSH.slotSoon' : 'LOCALPUSH.slotVerySoon', { title, minutes }),
    at: new Date(start - 10 * minute),
    exact: true,
    extra: { route: ['event', event.id!, event.type!], params: { feature: 'timeline' } },
  };
}
