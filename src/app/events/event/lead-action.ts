import { EventType } from 'app/api/enums/app-enums';
import { now } from 'app/core/clock';
import type { AnyEvent } from '../any-event';
import { eventDate } from '../dates/event-date';

/** What the large button of an event's page does: sell tickets here, lead to where they are sold, or note the date. */
export type LeadAction = 'buy' | 'visit' | 'add';

/** Null when there is nothing left to do. `canSell` tells whether the app sells tickets at all. */
export function leadAction(event: AnyEvent, isGoing: boolean, canSell: boolean): LeadAction | null {
  if (hasEnded(event)) return null;
  if (canSell && event.config?.canBuyTickets) return 'buy';
  if (isGoing) return null;
  if (event.buyTicketUrl) return 'visit';
  return eventDate(event) ? 'add' : null;
}

/** One that repeats never does, and neither does one that doesn't tell its end. */
export function hasEnded({ type, endDate }: AnyEvent): boolean {
  return type !== EventType.REPEAT && !!endDate && new Date(endDate) < now();
}
