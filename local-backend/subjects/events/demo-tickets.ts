/**
 * A ticket type of an event. `sold` is the number of sold tickets or, for a repeat event, a list with one number per
 * occurrence.
 */
export interface TicketFacts {
  title: string;
  price: number;
  quantity?: number;
  sold?: number | number[];
  [field: string]: unknown;
}

export function ticketConfig(eventId: string, tickets: TicketFacts[] = []) {
  if (!tickets.length) return { canBuyTickets: false };
  return {
    canBuyTickets: true,
    ticketConfig: {
      title: 'Tickets',
      disclaimer: 'Tickets can be passed on to a friend, but not returned.',
      quantity: tickets.reduce((sum, { quantity = 0 }) => sum + quantity, 0),
      variations: tickets.map(({ sold: _sold, ...ticket }, index) => ({
        id: `${eventId}-ticket-${index + 1}`,
        status: 'ACTIVE',
        images: [],
        additionalOptions: [],
        hideAmountLeft: false,
        ...ticket,
      })),
    },
  };
}

/**
 * Creates the records that count the sold tickets of an event, or of one occurrence of a repeat event. Each ticket type
 * has its own record.
 */
export function counters(eventId: string, tickets: TicketFacts[] = [], date?: { id: string; index: number }) {
  return tickets.map(({ quantity = 0, sold = 0 }, index) => {
    const amountSoldCounter = Array.isArray(sold) ? (sold[date?.index ?? 0] ?? 0) : sold;
    return {
      id: `${date?.id ?? eventId}-sold-${index + 1}`,
      eventId,
      repeatEventOccurenceId: date?.id ?? 'na',
      variationRuleId: `${eventId}-ticket-${index + 1}`,
      amountSoldCounter,
      isSoldOut: quantity > 0 && amountSoldCounter >= quantity,
    };
  });
}
