/** They give points for payments with a linked card. */
export const businesses = ['publisher-salt-and-ember', 'publisher-night-garden', 'publisher-harbour-lights'] as const;
export type Business = (typeof businesses)[number];

/** How the card-linking service knows a venue, if its business gives points. */
export function cardLinkingOf({ id, publisherId }: { id: string; publisherId: string }) {
  const givesPoints = businesses.some((business) => business === publisherId);
  return givesPoints ? { locationId: `location-${id}`, brandId: publisherId, status: 'ACTIVE' } : null;
}
