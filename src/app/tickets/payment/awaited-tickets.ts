import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import { preferences } from 'app/core/device/preferences';

/** A payment that went through, until its tickets are there and the buyer is among those who go. */
export interface AwaitedTickets {
  paymentIntentId: string;
  userId: string;
  event: Pick<AnyEvent, 'id' | 'type'>;
  /** The chosen date of a repeating event. */
  date?: Occurence | null;
  paidAt: number;
}

const name = 'zelk-awaited-tickets';
const longestWait = 7 * 24 * 60 * 60 * 1000;

export async function readAwaitedTickets(): Promise<AwaitedTickets[]> {
  const payments = (await preferences.getJson<AwaitedTickets[]>(name, [{ paymentIntentId: '', event: {} }])) ?? [];
  return payments.filter(({ paidAt }) => Date.now() - paidAt < longestWait);
}

/** Also true for those that have waited too long. */
export const hasAwaitedTickets = async () => !!(await preferences.get(name));

export async function saveAwaitedTickets(payments: AwaitedTickets[]): Promise<void> {
  await (payments.length ? preferences.setJson(name, payments) : preferences.remove(name));
}
