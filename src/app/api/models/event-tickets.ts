import type { RecordStatus } from '../enums/app-enums';
import type { Price } from './price';

/** An option that the buyer of a ticket can choose, such as a starter. */
export interface TicketOption {
  title?: string | null;
  description?: string | null;
  images?: string[] | null;
}

/** A group of options for a ticket. The buyer chooses one option of each group. */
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
  /** The price of one ticket, in the major unit of the publisher's currency, such as pounds. */
  price?: number | null;
  quantity?: number | null;
  /** The highest number of remaining tickets that the app shows, even if more are left. */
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

/** Counts how many tickets of one kind were sold for an event. */
export interface VariationCounter {
  id?: string;
  eventId?: string | null;
  /** The id of the `TicketVariation` whose tickets are counted. */
  variationRuleId?: string | null;
  /** The id of the occurrence if the event repeats: tickets are counted separately for each occurrence. */
  repeatEventOccurenceId?: string | null;
  amountSoldCounter?: number | null;
  isSoldOut?: boolean | null;
}
