import { type Signal, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Ticket } from 'app/api/models/ticket';
import type { UserEvent } from 'app/api/models/user-event';
import { isTicketListed, keptTickets } from 'app/auth/collections/own-tickets';
import { knownList } from 'app/auth/collections/saved-list';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { ownWhen } from 'app/events/attendance/own-when';
import { type When, recordedDates, whenIs } from 'app/shared/event-dates/when-is';
import { from } from 'rxjs';
import { eventOf } from './ticket-event';

/** A ticket with the texts that the list shows. */
export interface ListedTicket {
  ticket: Ticket;
  /** The day, such as `"Fri 22"`. Includes the time if the event has several shows on that day: `"Fri 22 8:00pm"`. */
  day: string;
  /** The month of the event. The list shows it as a heading above the month's first ticket. */
  month: string;
}

/**
 * When the ticket's event takes place. If an occurrence of a repeating event has been rescheduled since the order, the
 * ticket still contains the old start. The new start is then found through `userEvents`.
 */
export function ticketWhen(ticket: Ticket, userEvents: UserEvent[]): When | null {
  const event = eventOf(ticket) ?? {};
  const { eventStartTimestamp: start } = ticket;
  const going = userEvents.find(({ repeatEventId, eventDate }) => repeatEventId === event.id && eventDate === start);
  return going ? ownWhen({ ...going, event }) : whenIs(event, { start });
}

/** Selects the tickets to list, and sorts them by the start of their events. */
export function listedTickets(tickets: Ticket[], userEvents: UserEvent[]): ListedTicket[] {
  const listed = keptTickets(tickets).flatMap((ticket) => {
    const when = ticketWhen(ticket, userEvents);
    return isTicketListed(when) ? { ticket, when } : [];
  });
  return listed
    .sort((one, other) => one.when.start.getTime() - other.when.start.getTime())
    .map(({ ticket, when }) => ({
      ticket,
      day: dayText(eventOf(ticket) ?? {}, when),
      month: dateText(when.start, 'MMMM', when.place),
    }));
}

function dayText(event: AnyEvent, { place, day, start, hasChanged }: When): string {
  if (hasChanged) return translate('DATES.changed');
  const shows = recordedDates(event).filter((date) => date.day === day);
  return dateText(start, shows.length > 1 ? 'ddd D h:mma' : 'ddd D', place);
}

/** The events that the user attends, as loaded or as saved on the device. */
export function injectUserEvents(): Signal<UserEvent[]> {
  const store = inject(StoreService);
  const shown = slot(store.list$('userEvents'));
  const saved = toSignal(from(knownList(store, 'userEvents')));
  return computed(() => (shown() ?? saved())?.items ?? []);
}
