import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { Coupon } from 'app/api/models/ticket';
import { translate } from 'app/core/language/texts';
import { calculateTicketCost } from '../order-total';
import type { TicketTypeWithChoice } from '../ticket-choice';
import { lacksOptions } from './change-choice';
import { addressText, whenText } from './when-and-where';

/** A purchase as the buyer sees it before ordering. */
export interface Purchase {
  /** The event. Some details may be missing if it was opened from an event card and hasn't been loaded in full yet. */
  event: AnyEvent;
  /** The chosen occurrence of a repeating event; null for other events. */
  date: Occurence | null;
  /** The chosen ticket types. */
  chosen: TicketTypeWithChoice[];
  coupon: Coupon | null;
}

export interface Changes {
  /** Changes of the event's time or place. */
  moves: Change[];
  /** Changes of the chosen tickets' names or options. */
  names: Change[];
  hasNewPrice: boolean;
}

interface Change {
  was: string;
  is: string;
}

/** Finds what has changed about the event and the chosen tickets since the buyer last saw them. */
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

/**
 * The text of the alert about the changes; empty if no alert is needed. `tellsPrice` tells whether a new price alone
 * needs an alert. It doesn't if the payment step follows, because that step shows the price.
 */
export function changesText({ moves, names, hasNewPrice }: Changes, tellsPrice: boolean): string {
  const told = [...moves, ...names];
  const lines = (side: 'was' | 'is') => told.map((change) => change[side]).join('\n');
  const texts = told.length ? [translate('TICKETS.CHANGES.move', { was: lines('was'), is: lines('is') })] : [];
  if (hasNewPrice && (told.length || tellsPrice)) texts.push(translate('TICKETS.CHANGES.price'));
  return texts.join('\n\n');
}

const changesOf = (facts: Change[]) => facts.filter(({ was, is }) => was && was !== is);

const placeText = (event: AnyEvent) => [event.entity?.title, addressText(event)].filter(Boolean).join(', ');

/** The ticket type's name with the chosen options. Leaves out the options if the buyer has to choose them again. */
function ticketText({ title, userAdditionalOptions }: TicketTypeWithChoice, now: TicketTypeWithChoice): string {
  // If fewer tickets are left than the buyer has chosen, ignore the options of attendees who no longer get a ticket.
  const attendees = lacksOptions(now) ? [] : (userAdditionalOptions ?? []).slice(0, now.quantitySelected);
  const options = attendees.flat().flatMap((group) => group?.selectedChoice?.title ?? []);
  return [title || translate('TICKETS.generalAdmission'), ...options].join(', ');
}

const costOf = (types: TicketTypeWithChoice[], coupon: Coupon | null) =>
  calculateTicketCost(types, coupon).amountTotalPreFees;
