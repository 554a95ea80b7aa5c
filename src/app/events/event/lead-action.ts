import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { isOver } from 'app/shared/event-dates/upcoming';
import { isGone, recordedDates, whenIs } from 'app/shared/event-dates/when-is';

/**
 * The action of the large button on an event's page: sell tickets in the app, open the website that sells them, or
 * add the event to the user's events.
 */
export type LeadAction = 'buy' | 'visit' | 'add';

/** The action of the large button. Null hides the button, for example because the event is over. */
export function leadAction(event: AnyEvent, isGoing: boolean): LeadAction | null {
  if (isOver(event)) return null;
  if (event.config?.canBuyTickets && isOnSale(event)) return 'buy';
  if (isGoing) return null;
  if (event.buyTicketUrl) return 'visit';
  return whenIs(event) ? 'add' : null;
}

/** Whether tickets are on sale. For a repeating event, at least one of the dates with tickets must not be over yet. */
const isOnSale = (event: AnyEvent) =>
  event.type !== EventType.REPEAT || recordedDates(event).some((date) => !isGone(date));
