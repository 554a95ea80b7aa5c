/*
 * Checks how the sales counters of an event are combined with its ticket settings into `isSoldOut`
 * and `totalTicketsAvailable`. Each case runs twice with the same expected result: once with the
 * counters on the event itself, once with them spread over dates.
 */
import type { VariationCounter } from 'app/api/models/event-tickets';
import { mapTicketAvailability } from './ticket-availability';

/**
 * The ids link these settings to the counters below. `endless` has neither `quantity` nor
 * `displayQuantity`, which makes it unlimited; `showy` counts as limited through `displayQuantity`
 * alone.
 */
const rules = [
  { id: 'few', quantity: 10 },
  { id: 'hidden', quantity: 50, hideAmountLeft: true },
  { id: 'endless' },
  { id: 'showy', displayQuantity: 20 },
  { id: 'closed', quantity: 100, status: 'INACTIVE' as const },
];
const config = { canBuyTickets: true, ticketConfig: { variations: rules } };
const sold = (variationRuleId: string, amountSoldCounter = 0): VariationCounter => ({
  variationRuleId,
  amountSoldCounter,
});
const page = <T>(items: T[]) => ({ items, nextToken: null });

// Three left means 10 - 7 for `few`; an inactive or hidden kind adds nothing. An open kind without
// a limit turns the total into null. `removed` has no settings, so it is dropped before counting.
it.each([
  ['one kind on sale, one inactive', [sold('few', 7), sold('closed')], false, 3],
  ['one kind on sale, one whose number is hidden', [sold('few', 7), sold('hidden')], false, 3],
  ['one kind sold out, one unlimited', [sold('few', 10), sold('endless')], false, null],
  ['one kind sold out, one inactive', [sold('few', 10), sold('closed')], true, 0],
  ['one kind sold out, one that shows at most 20', [sold('few', 10), sold('showy', 95)], false, 20],
  ['one kind sold out, one deleted', [sold('few', 10), sold('removed')], true, 0],
])('counts the tickets left: %s', (_, variations, isSoldOut, totalTicketsAvailable) => {
  const left = { isSoldOut, totalTicketsAvailable };
  expect(mapTicketAvailability({ config, variations: page(variations) })).toMatchObject(left);
  // Puts each counter on a date of its own, so the total must be summed across dates.
  const dates = variations.map((variation) => ({ variations: page([variation]) }));
  expect(mapTicketAvailability({ config, occurences: page(dates) })).toMatchObject(left);
});

// With ticket sales off and no dates, neither branch applies. `toBe` requires the very same
// object, not an equal copy.
it('adds nothing to an event without tickets in the app', () => {
  const event = { config: { canBuyTickets: false }, variations: page([sold('few')]) };
  expect(mapTicketAvailability(event)).toBe(event);
});
