import type { Occurence } from 'app/api/models/event';
import { unsettled } from 'app/core/unsettled';

/**
 * A payment that the buyer has tried to make. It is saved until its tickets have been created, because only the tickets
 * prove that the payment has worked.
 */
export interface TriedPayment {
  id: string;
  eventId: string;
  /** The chosen occurrence of a repeating event. */
  date?: Occurence | null;
  /** The amount, in the currency's smallest unit; 0 if an earlier version of the app didn't save it. */
  amount: number;
  /** When the payment was tried, in milliseconds since 1970. */
  keptAt: number;
  /**
   * Whether the buyer doesn't wait for this payment: they have chosen to pay again, or the payment sheet has ended
   * without a payment. The app then doesn't ask about it, but still looks for its tickets.
   */
  paysAgain?: boolean;
  /**
   * The last thing that the buyer has been told: the payment has worked, its tickets are delayed, or its tickets have
   * been created.
   */
  buyerKnows?: 'paid' | 'delayed' | 'tickets';
}

/**
 * Saves payments for a week, by user and payment, so that a second payment for an event doesn't replace the first.
 */
export const keptPayments = unsettled<TriedPayment>('zelk-payment', { id: '', eventId: '', amount: 0 });

/** Whether a payment or a claim of free tickets is less than an hour old. */
export const isRecent = ({ keptAt }: { keptAt: number }) => Date.now() - keptAt < 60 * 60_000;

/** Copies an occurrence without its ticket types, which contain the attendees' names. The names must not be saved. */
export const plainDate = (date?: Occurence | null): Occurence | undefined =>
  date ? { id: date.id, startDate: date.startDate, endDate: date.endDate } : undefined;
