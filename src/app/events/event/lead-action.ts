import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { isOver } from 'app/shared/event-dates/upcoming';
import { isGone, recordedDates, whenIs } from 'app/shared/event-dates/when-is';

/** What the large button of an event's page does: sell tickets here, lead to where they are sold, or note the date. */
export type LeadAction = 'buy' | 'visit' | 'add';

/** Null when there is nothing left to do. */
export function leadAction(event: AnyEvent, isGoing: boolean): LeadAction | null {
  if (isOver(event)) return null;
  if (event.config?.canBuyTickets && isOnSale(event)) return 'buy';
  if (isGoing) return null;
  if (event.buyTicketUrl) return 'visit';
  return whenIs(event) ? 'add' : null;
}

/** Repeating events sell tickets for the dates that have a record of their own, until these end. */
const isOnSale = (event: AnyEvent) =>
  event.type !== EventType.REPEAT || recordedDates(event).some((date) => !isGone(date));
