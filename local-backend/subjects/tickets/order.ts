import { randomBytes, randomUUID } from 'node:crypto';
import type { RecordStore, StoredRecord } from '../../record-store.ts';
import type { Account } from '../../sign-in/accounts.ts';
import { clockIn } from '../shared/demo-dates.ts';

/** A number of tickets of one type, as the app orders them. */
export interface OrderLine {
  /** The id of the record that counts the sold tickets of this type. */
  id: string;
  quantitySelected: number;
  /** The names of the attendees, one per ticket. */
  userNames?: string[];
  /** The options that each attendee has chosen, such as a welcome drink. */
  userAdditionalOptions?: (object[] | null)[] | null;
}

/** An order line with the backend's own data. Prices and events from the request are ignored. */
export interface OrderedTickets extends OrderLine {
  type: TicketType;
  event: StoredRecord & { publisherId?: string };
  start: number;
}

interface TicketType {
  id: string;
  title: string;
  price: number;
  /** The number of tickets for sale. 0 means unlimited. */
  quantity: number;
  status?: string;
}

/** An error whose message tells the user why the order is refused. */
export class OrderRefused extends Error {}

/** Runs an order. Returns its result as JSON text, or the reason if the order is refused. */
export function answerOrder(carryOut: () => unknown): string {
  try {
    return JSON.stringify(carryOut());
  } catch (error) {
    if (error instanceof OrderRefused) return JSON.stringify({ error: error.message });
    throw error;
  }
}

export function readOrder(store: RecordStore, lines: OrderLine[] | null): OrderedTickets[] {
  if (!lines?.length) throw new OrderRefused('No tickets were chosen');
  return lines.map((line) => {
    const counter = store.get('VariationCounter', line.id);
    const date = store.get('Occurence', counter?.repeatEventOccurenceId);
    const event = date ? store.get('RepeatEvent', date.repeatEventId) : store.get('Event', counter?.eventId);
    const type = ticketTypes(event).find(({ id }) => id === counter?.variationRuleId);
    const isNumber = Number.isInteger(line.quantitySelected) && line.quantitySelected > 0;
    if (!event || !type || type.status === 'INACTIVE' || !isOnSale(event, date) || !isNumber) {
      throw new OrderRefused('Not on sale');
    }
    return { ...line, type, event, start: date ? Date.parse(String(date.startDate)) : Number(event.dateTime) };
  });
}

/** Counts the ordered tickets as sold. Throws if not enough are left. */
export function reserve(store: RecordStore, order: OrderedTickets[]): void {
  for (const { id, quantitySelected, type } of order) {
    const counter = store.get('VariationCounter', id)!;
    const amountSoldCounter = Number(counter.amountSoldCounter ?? 0) + quantitySelected;
    if (type.quantity && amountSoldCounter > type.quantity) throw new OrderRefused('Sold out');
    const isSoldOut = Boolean(type.quantity) && amountSoldCounter === type.quantity;
    store.put('VariationCounter', { ...counter, amountSoldCounter, isSoldOut });
  }
}

/**
 * Creates the ordered tickets. The app finds paid tickets by their `paymentIntentId`. Free tickets have none: if the
 * response to the order was lost, the app finds them by `orderedAt`.
 */
export function issueTickets(
  store: RecordStore,
  order: OrderedTickets[],
  { id: userId, username }: Account,
  paymentIntentId?: string,
  orderedAt = new Date().toISOString(),
): StoredRecord[] {
  return order.flatMap(({ event, type, start, quantitySelected, userNames, userAdditionalOptions }) => {
    const publisher = store.get('Publisher', event.publisherId);
    const isRepeat = event.type === 'REPEAT';
    return Array.from({ length: quantitySelected }, (_, index) =>
      store.put('Ticket', {
        id: randomUUID(),
        userId,
        userName: userNames?.[index],
        eventId: isRepeat ? 'na' : event.id,
        repeatEventId: isRepeat ? event.id : 'na',
        eventType: event.type,
        eventStartTimestamp: start,
        paymentIntentId,
        bookingReference: `ZT-${randomBytes(4).toString('hex').toUpperCase()}`,
        price: { price: type.price, currency: publisher?.currency },
        variation: type.title,
        additionalOptions: userAdditionalOptions?.[index] ?? [],
        ticketActivasted: null,
        status: 'ACTIVE',
        owners: [username, publisher?.cognitoUsername],
        createdAt: orderedAt,
        updatedAt: orderedAt,
      }),
    );
  });
}

/**
 * Whether tickets are on sale. Sales end with the event. If its end is unknown, they end at 6am on the day after its
 * start, in the city's time zone.
 */
function isOnSale(event: StoredRecord, date?: StoredRecord): boolean {
  const { canBuyTickets } = event.config as { canBuyTickets?: boolean };
  const { startDate, endDate } = date ?? event;
  const city = event.city as string;
  const [start, end] = [startDate, endDate].map((moment) => Date.parse(String(moment)));
  // If an occurrence has an earlier end than start, it ends on the next day.
  const isNextDay = !!date && end <= start;
  const isOver = endDate
    ? end + (isNextDay ? 24 * 3600 * 1000 : 0) <= Date.now()
    : clockIn(city, new Date(start)).isBefore(clockIn(city).subtract(6, 'hour'), 'day');
  return event.status !== 'DELETED' && !!canBuyTickets && !isOver;
}

function ticketTypes(event?: StoredRecord): TicketType[] {
  const { ticketConfig } = (event?.config ?? {}) as { ticketConfig?: { variations?: TicketType[] } };
  return ticketConfig?.variations ?? [];
}
