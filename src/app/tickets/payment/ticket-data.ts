import type { Occurence } from 'app/api/models/event';
import type { TicketTypeWithChoice } from '../ticket-choice';

/** The data of an order that is being paid. Amounts are in the currency's smallest unit. */
export interface TicketData {
  /** All ticket types in the form, chosen or not. */
  variations: TicketTypeWithChoice[];
  selectedOccurence?: Occurence | null;
  /** The price of the tickets after the coupon, without the booking fee. */
  amountTotalPreFees: number;
  additionalFees: number;
  /** Whether the price has changed since the buyer saw it. */
  hasNewPrice?: boolean;
  tier?: string | null;
}
