/** A ticket type of an event. For a repeat event, `sold` can be a list with one number per date. */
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

/** Creates the counters of sold tickets, one per ticket type, for an event or for one date of a repeat event. */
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
