import type { TicketVariation, VariationCounter } from 'app/api/models/event-tickets';

/**
 * Adds to each kind of ticket its title and price from `rules`, and how many of these tickets are left. Kinds of
 * tickets that are missing in `rules` stay as they are.
 */
export function formatVariations<T extends VariationCounter>(variations: T[], rules?: TicketVariation[] | null): T[] {
  return variations.map((variation) => {
    const rule = rules?.find(({ id }) => id === variation.variationRuleId);
    return rule ? fillFromRule(variation, rule) : variation;
  });
}

function fillFromRule<T extends VariationCounter>(variation: T, rule: TicketVariation): T {
  const quantity = rule.quantity ?? 0;
  const sold = variation.amountSoldCounter ?? 0;
  return {
    ...variation,
    title: rule.title ?? null,
    description: rule.description ?? null,
    displayQuantity: rule.displayQuantity ?? null,
    status: rule.status ?? null,
    images: rule.images ?? [],
    additionalOptions: rule.additionalOptions ?? [],
    quantity,
    price: rule.price ?? 0,
    hideAmountLeft: rule.hideAmountLeft ?? false,
    isSoldOut: quantity > 0 && sold >= quantity,
    ticketAvailableRemaining: ticketsLeft(rule, quantity, sold),
  };
}

function ticketsLeft({ hideAmountLeft, displayQuantity }: TicketVariation, quantity: number, sold: number) {
  const left = Math.min(displayQuantity || Infinity, quantity ? quantity - sold : Infinity);
  return hideAmountLeft || left === Infinity ? null : left;
}
