import type { Occurence } from 'app/api/models/event';
import { unsettled } from 'app/core/unsettled';

/** A payment that was tried. It is kept until its tickets are there, because only they prove its success. */
export interface TriedPayment {
  id: string;
  eventId: string;
  /** The chosen date of a repeating event. */
  date?: Occurence | null;
  /** In the currency's smallest unit; 0 if an earlier version didn't save it. */
  amount: number;
  /** When the payment was tried, in milliseconds since 1970. */
  keptAt: number;
  /** Whether the buyer has chosen to pay again. There are no more questions about this payment then. */
  paysAgain?: boolean;
  /**
   * The last thing that the buyer has been told: the payment has worked, its tickets are delayed, or they are there.
   */
  buyerKnows?: 'paid' | 'delayed' | 'tickets';
}

/**
 * Saves payments for a week, by user and payment, so that a second payment for an event doesn't replace the first.
 */
export const keptPayments = unsettled<TriedPayment>('zelk-payment', { id: '', eventId: '', amount: 0 });

/** The date without its ticket types, which contain the names of guests. Only this part is saved. */
export const plainDate = (date?: Occurence | null): Occurence | undefined =>
  date ? { id: date.id, startDate: date.startDate, endDate: date.endDate } : undefined;
