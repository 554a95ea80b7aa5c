import type { RecordStatus } from '../enums/app-enums';
import type { Price } from './price';

/** A choice in an option group, such as a starter. */
export interface TicketOption {
  title?: string | null;
  description?: string | null;
  images?: string[] | null;
}

/** A group of which the buyer chooses one option. */
export interface TicketOptionGroup {
  title?: string | null;
  description?: string | null;
  images?: string[] | null;
  options?: TicketOption[] | null;
}

/** A kind of ticket for an event. */
export interface TicketVariation {
  id?: string;
  title?: string | null;
  description?: string | null;
  images?: string[] | null;
  /** In the major unit of the publisher's currency. */
  price?: number | null;
  quantity?: number | null;
  /** The highest number of remaining tickets that is shown. */
  displayQuantity?: number | null;
  hideAmountLeft?: boolean | null;
  amountSold?: number | null;
  status?: RecordStatus | null;
  additionalOptions?: TicketOptionGroup[] | null;
}

export interface TicketConfig {
  title?: string | null;
  description?: string | null;
  images?: string[] | null;
  disclaimer?: string | null;
  customEmailMessage?: string | null;
  quantity?: number | null;
  displayQuantity?: number | null;
  hideAmountLeft?: boolean | null;
  amountSold?: number | null;
  maxPerUser?: number | null;
  price?: Price | null;
  variations?: TicketVariation[] | null;
}

export interface EventConfig {
  canBuyTickets?: boolean | null;
  ticketConfig?: TicketConfig | null;
}

/** The number of tickets sold of one kind. */
export interface VariationCounter {
  id?: string;
  eventId?: string | null;
  /** The id of the kind of ticket. */
  variationRuleId?: string | null;
  /** Set for a repeating event: each of its dates has its own counter. */
  repeatEventOccurenceId?: string | null;
  amountSoldCounter?: number | null;
  isSoldOut?: boolean | null;
}
