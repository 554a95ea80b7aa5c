import type { TableBookingRequest } from 'app/api/models/booking';
import { type When, whenIs } from 'app/shared/event-dates/when-is';

/** The time of the event that the table is for; null if the event was deleted. */
export function tableWhen({ table }: TableBookingRequest): When | null {
  const event = table?.event;
  return event ? whenIs({ ...event, entity: event.entity ?? table.entity }) : null;
}
