import type { Occurence } from 'app/api/models/event';
import { unsettled } from 'app/core/unsettled';

/** A payment that was tried, until its tickets are there. Only they tell whether it has worked. */
export interface TriedPayment {
  id: string;
  eventId: string;
  /** The chosen date of a repeating event. */
  date?: Occurence | null;
  /** In the currency's smallest unit; 0 when a former version hasn't kept it. */
  amount: number;
  /** When it was tried. */
  keptAt: number;
  /** The buyer has chosen to pay again, and isn't asked about this payment any more. */
  paysAgain?: boolean;
  /** What the buyer has read: that it has worked, that its tickets take their time, or that these are there. */
  buyerKnows?: 'paid' | 'delayed' | 'tickets';
}

/** For a week, by user and payment: a second payment for an event doesn't overwrite the first. */
export const keptPayments = unsettled<TriedPayment>('zelk-payment', { id: '', eventId: '', amount: 0 });

/** What is kept of a date: its ticket types hold the names of guests. */
export const plainDate = (date?: Occurence | null): Occurence | undefined =>
  date ? { id: date.id, startDate: date.startDate, endDate: date.endDate } : undefined;
