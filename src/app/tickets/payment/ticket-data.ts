import type { Occurence } from 'app/api/models/event';
import type { TicketTypeWithChoice } from '../ticket-choice';

/** What the buyer pays for; the amounts are in the currency's smallest unit. */
export interface TicketData {
  /** All types on view, chosen or not. */
  variations: TicketTypeWithChoice[];
  selectedOccurence?: Occurence | null;
  /** After the coupon. */
  amountTotalPreFees: number;
  additionalFees: number;
  /** The buyer has seen another price before. */
  hasNewPrice?: boolean;
  tier?: string | null;
}
