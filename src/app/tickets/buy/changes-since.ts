import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { Coupon } from 'app/api/models/ticket';
import { translate } from 'app/core/language/texts';
import { calculateTicketCost } from '../order-total';
import type { TicketTypeWithChoice } from '../ticket-choice';
import { lacksOptions } from './change-choice';
import { addressText, whenText } from './when-and-where';

/** What the buyer sees of what they are about to take. */
export interface Purchase {
  /** A card doesn't know all of it. */
  event: AnyEvent;
  /** The chosen date of a repeating event. */
  date: Occurence | null;
  /** The chosen types. */
  chosen: TicketTypeWithChoice[];
  coupon: Coupon | null;
}

export interface Changes {
  /** When and where the event takes place. */
  moves: Change[];
  /** What the chosen tickets are called, and what they come with. */
  names: Change[];
  hasNewPrice: boolean;
}

interface Change {
  was: string;
  is: string;
}

/** What is different for the buyer from what they have seen. Whatever they haven't chosen is nothing to them. */
export function changesSince(seen: Purchase, { event, date, chosen, coupon }: Purchase): Changes {
  const seenEvent = { ...event, ...seen.event };
  const before = (type: TicketTypeWithChoice) => seen.chosen.find(({ id }) => id === type.id) ?? type;
  const atSeenPrices = chosen.map((type) => ({ ...type, price: before(type).price }));
  return {
    moves: changesOf([
      { was: whenText(seenEvent, date), is: whenText(event, date) },
      { was: placeText(seenEvent), is: placeText(event) },
    ]),
    names: changesOf(chosen.map((type) => ({ was: ticketText(before(type), type), is: ticketText(type, type) }))),
    hasNewPrice: costOf(atSeenPrices, seen.coupon ?? coupon) !== costOf(chosen, coupon),
  };
}

/** What the buyer is told; nothing when only the price has changed, and they read it elsewhere. */
export function changesText({ moves, names, hasNewPrice }: Changes, tellsPrice: boolean): string {
  const told = [...moves, ...names];
  const lines = (side: 'was' | 'is') => told.map((change) => change[side]).join('\n');
  const texts = told.length ? [translate('TICKETS.CHANGES.move', { was: lines('was'), is: lines('is') })] : [];
  if (hasNewPrice && (told.length || tellsPrice)) texts.push(translate('TICKETS.CHANGES.price'));
  return texts.join('\n\n');
}

const changesOf = (facts: Change[]) => facts.filter(({ was, is }) => was && was !== is);

const placeText = (event: AnyEvent) => [event.entity?.title, addressText(event)].filter(Boolean).join(', ');

/** A ticket with its options, as far as there are tickets left now. Who has to choose some again is asked for them. */
function ticketText({ title, userAdditionalOptions }: TicketTypeWithChoice, now: TicketTypeWithChoice): string {
  const attendees = lacksOptions(now) ? [] : (userAdditionalOptions ?? []).slice(0, now.quantitySelected);
  const options = attendees.flat().flatMap((group) => group?.selectedChoice?.title ?? []);
  return [title || translate('TICKETS.generalAdmission'), ...options].join(', ');
}

const costOf = (types: TicketTypeWithChoice[], coupon: Coupon | null) =>
  calculateTicketCost(types, coupon).amountTotalPreFees;
