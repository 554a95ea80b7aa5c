import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { Coupon } from 'app/api/models/ticket';
import { calculateTicketCost } from '../order-total';
import { type TicketTypeWithChoice, ticketTypes } from '../ticket-choice';
import { addressText, whenText } from './when-and-where';

/** What the buyer is about to take. */
export interface Purchase {
  event: AnyEvent;
  /** The chosen date of a repeating event. */
  date: Occurence | null;
  /** The chosen types. */
  chosen: TicketTypeWithChoice[];
  coupon: Coupon | null;
}

export interface Changes {
  /** When and where the event was to take place, and does now: only what differs. */
  move: { was: string; is: string } | null;
  hasNewPrice: boolean;
}

/** What is different from the event, and the coupon, that the buyer has seen. */
export function changesSince(seen: Pick<Purchase, 'event' | 'coupon'>, now: Purchase): Changes {
  const [before, after] = [seen, now].map(({ event }) => [
    whenText(event, now.date),
    [event.entity?.title, addressText(event)].filter(Boolean).join(', '),
  ]);
  const was = before.filter((fact) => fact && !after.includes(fact));
  const is = after.filter((fact) => !before.includes(fact));
  const types = ticketTypes(seen.event, now.date);
  const priceOf = ({ id, price }: TicketTypeWithChoice) => (types.find((type) => type.id === id) ?? { price }).price;
  const asSeen = now.chosen.map((type) => ({ ...type, price: priceOf(type) }));
  return {
    move: was.length ? { was: was.join('\n'), is: is.join('\n') } : null,
    hasNewPrice: costOf(asSeen, seen.coupon ?? now.coupon) !== costOf(now.chosen, now.coupon),
  };
}

const costOf = (types: TicketTypeWithChoice[], coupon: Coupon | null) =>
  calculateTicketCost(types, coupon).amountTotalPreFees;
