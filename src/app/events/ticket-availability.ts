import { RecordStatus } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { TicketVariation, VariationCounter } from 'app/api/models/event-tickets';
import { formatVariations } from 'app/core/utils/helpers/ticket-variations';

export interface TicketAvailability {
  isSoldOut?: boolean;
  /** The number of tickets left. Doesn't count ticket types whose number is hidden. Null if the number is unlimited. */
  totalTicketsAvailable?: number | null;
}

/** A type of ticket: the record that counts its sales, merged with its settings from the event's configuration. */
export interface TicketType extends VariationCounter, Omit<TicketVariation, 'id'> {
  /** The number of tickets left, but at most `displayQuantity`. Null if the number is hidden or unlimited. */
  ticketAvailableRemaining?: number | null;
}

/** Adds the number of tickets left to an event, and merges each ticket type's sales record with its settings. */
export function mapTicketAvailability<T extends AnyEvent>(event: T): T & TicketAvailability {
  const { config, variations, occurences } = event;
  const rules = config?.ticketConfig?.variations;
  // Leave out ticket types that the organiser has deleted: their sales record still exists, but not their settings.
  const isThere = ({ variationRuleId }: TicketType) => rules?.some(({ id }) => id === variationRuleId);
  const merged = (page: typeof variations): TicketType[] =>
    formatVariations<TicketType>(page?.items ?? [], rules).filter(isThere);

  if (config?.canBuyTickets && variations?.items.length) {
    const items = merged(variations);
    return { ...event, variations: { ...variations, items }, ...availability(items) };
  }
  if (occurences?.items.length && rules) {
    const items = occurences.items.map((date) => ({
      ...date,
      variations: date.variations && { ...date.variations, items: merged(date.variations) },
    }));
    const all = items.flatMap((date) => date.variations?.items ?? []);
    return { ...event, occurences: { ...occurences, items }, ...availability(all) };
  }
  return event;
}

function availability(variations: TicketType[]): Required<TicketAvailability> {
  const open = variations.filter(isOpen);
  const isLimited = open.every(hasLimit);
  const left = open.reduce(
    (sum, { hideAmountLeft, ticketAvailableRemaining }) => sum + (hideAmountLeft ? 0 : (ticketAvailableRemaining ?? 0)),
    0,
  );
  return { isSoldOut: !open.length, totalTicketsAvailable: isLimited ? left : null };
}

/** Whether no tickets are left for an occurrence. */
export const isSoldOut = ({ variations }: Occurence) => !variations?.items.some(isOpen);

const hasLimit = ({ displayQuantity, quantity }: TicketType) => !!displayQuantity || !!quantity;

const isOpen = ({ isSoldOut, status }: TicketType) => !isSoldOut && status !== RecordStatus.INACTIVE;
