import type { AnyEvent } from 'app/api/models/any-event';
import type { TicketAvailability } from './ticket-availability';

export interface CardImage {
  /** The full URL of the picture. */
  image: string;
  type: 'events' | 'entities' | 'categories';
}

/** An event with the data that its card shows. */
export interface ListedEvent extends AnyEvent, TicketAvailability {
  cardImages?: CardImage[];
}

declare module 'app/core/store/slots' {
  interface ListSlots {
    events: ListedEvent;
  }
}
