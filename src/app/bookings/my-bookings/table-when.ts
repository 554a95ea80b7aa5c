import type { TableBookingRequest } from 'app/api/models/booking';
import { type When, whenIs } from 'app/shared/event-dates/when-is';

/** When the event is on at which the table stands; null when the event is gone. */
export function tableWhen({ table }: TableBookingRequest): When | null {
  const event = table?.event;
  return event ? whenIs({ ...event, entity: event.entity ?? table.entity }) : null;
}
