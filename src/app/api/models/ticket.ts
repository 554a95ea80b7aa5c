import type { EventType, RecordStatus } from '../enums/app-enums';
import type { Event, RepeatEvent } from './event';
import type { Price } from './price';

export interface ChosenTicketOption {
  title?: string | null;
  chosenOption?: string | null;
}

export interface Ticket {
  id?: string;
  userId?: string | null;
  userName?: string | null;
  /** The event's id; "na" if the event repeats, since `repeatEventId` is set then. */
  eventId?: string | null;
  /** The id of the repeating event; "na" if the event takes place only once. */
  repeatEventId?: string | null;
  eventType?: EventType | null;
  /** The start of the event, in milliseconds. */
  eventStartTimestamp?: number | null;
  /** The content of the ticket's QR code. */
  bookingReference?: string | null;
  paymentIntentId?: string | null;
  price?: Price | null;
  tier?: string | null;
  variation?: string | null;
  additionalOptions?: ChosenTicketOption[] | null;
  content?: string | null;
  /** Set once the ticket has been used. */
  ticketActivasted?: string | null;
  status?: RecordStatus | null;
  owners?: string[] | null;
  ttl?: number | null;
  createdAt?: string | null;
  updatedAt?: string | null;
  event?: Event | null;
  repeatEvent?: RepeatEvent | null;
}

export interface Coupon {
  id?: string;
  code?: string | null;
  /** "PERCENT" if the discount is a percentage; otherwise it is a fixed amount. */
  discountType?: string | null;
  /** The discount: a percentage, or an amount in the minor unit of the publisher's currency, such as pence. */
  discountAmount?: number | null;
  status?: RecordStatus | null;
  publisherId?: string | null;
  eventType?: EventType | null;
  eventId?: string | null;
  repeatEventId?: string | null;
  repeatEventOccurencId?: string | null;
  ttl?: number | null;
  owner?: string | null;
  createdAt?: string | null;
  updatedAt?: string | null;
}

/** The record of one card payment. */
export interface StripePayment {
  id?: string;
  type?: string | null;
  owner?: string | null;
  /** The amount paid, in the minor unit of the currency, such as pence. */
  amount?: number | null;
  currency?: string | null;
  status?: string | null;
  intentId?: string | null;
  userId?: string | null;
  publisherId?: string | null;
  ttl?: number | null;
  /** A JSON text that describes what the user bought. */
  metaData?: string | null;
}

declare module 'app/core/store/slots' {
  interface ListSlots {
    userTickets: Ticket;
    /** The user's tickets for one event, in a list of its own. The list's name contains the event's id. */
    [eventTickets: `userTickets-${string}`]: Ticket;
  }
}
