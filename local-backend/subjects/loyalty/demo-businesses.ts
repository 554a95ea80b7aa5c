/** The businesses that give points for payments with a linked card. */
export const businesses = [
  'publisher-salt-and-ember',
  'publisher-night-garden',
  'publisher-harbour-lights',
  'publisher-arches',
  'business-wildflour',
  'business-saffron-row',
] as const;
export type Business = (typeof businesses)[number];

/** This venue no longer gives points. The other venues of the same business still do. */
const formerVenue = 'venue-oak-ember';

/** Returns a venue's data at the card-linking service, or null if its business gives no points. */
export function cardLinkingOf({ id, publisherId }: { id: string; publisherId: string }) {
  if (!businesses.some((business) => business === publisherId)) return null;
  return { locationId: `location-${id}`, brandId: publisherId, status: id === formerVenue ? 'INACTIVE' : 'ACTIVE' };
}
