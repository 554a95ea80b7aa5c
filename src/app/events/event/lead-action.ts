import type { AnyEvent } from 'app/api/models/any-event';
import { now } from 'app/core/clock';
import { dayjs } from 'app/core/utils/helpers/dates';
import { isGone, whenIs } from 'app/shared/event-dates/when-is';

/** What the large button of an event's page does: sell tickets here, lead to where they are sold, or note the date. */
export type LeadAction = 'buy' | 'visit' | 'add';

/** Null when there is nothing left to do. */
export function leadAction(event: AnyEvent, isGoing: boolean): LeadAction | null {
  const when = whenIs(event);
  if (when && isGone(when)) return null;
  if (event.config?.canBuyTickets) return when || hasDatesOnSale(event) ? 'buy' : null;
  if (isGoing) return null;
  if (event.buyTicketUrl) return 'visit';
  return when ? 'add' : null;
}

/** Repeating events may sell tickets for dates besides their weekdays. A day's tickets are on sale until it ends. */
const hasDatesOnSale = ({ occurences }: AnyEvent) =>
  !occurences || occurences.items.some(({ startDate }) => !dayjs(startDate).isBefore(now(), 'day'));
