import type { Occurence } from 'app/api/models/event';
import { preferences } from 'app/core/device/preferences';
import { keptPayments, plainDate } from './tried-payment';

/** The last payment tried for an event, in the format of earlier versions of the app. */
interface FormerPayment {
  purchase: string;
  intent: { id: string; amount?: number };
  ticketData?: { selectedOccurence?: Occurence | null };
  keptAt?: number;
}

/** A successful payment whose tickets were still missing, in the format of earlier versions of the app. */
interface AwaitedTickets {
  paymentIntentId: string;
  userId: string;
  event: { id: string };
  date?: Occurence | null;
  paidAt: number;
}

const listName = 'zelk-awaited-tickets';

/** Converts payments that earlier versions of the app have saved on the device to the current format. */
export async function renewFormerPayments(): Promise<void> {
  for (const key of await preferences.keys()) {
    const [, userId, eventId] = /^zelk-payment (\S+) (.+)$/.exec(key) ?? [];
    const former = userId && (await preferences.getJson<FormerPayment>(key, { purchase: '', intent: { id: '' } }));
    if (!former) continue;
    const { intent, ticketData, keptAt = Date.now() } = former;
    const { id, amount = 0 } = intent;
    const date = plainDate(ticketData?.selectedOccurence);
    await keptPayments.save(`${userId} ${id}`, { id, eventId, date, amount, keptAt });
    await preferences.remove(key);
  }
  const sample = { paymentIntentId: '', userId: '', event: { id: '' }, paidAt: 0 };
  const awaited = (await preferences.getJson<AwaitedTickets[]>(listName, [sample])) ?? [];
  for (const { paymentIntentId: id, userId, event, date, paidAt: keptAt } of awaited) {
    await keptPayments.save(`${userId} ${id}`, { id, eventId: event.id, date: plainDate(date), amount: 0, keptAt });
  }
  await preferences.remove(listName);
}
