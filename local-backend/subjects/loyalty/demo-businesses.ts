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

/** Belongs to a business that gives points, but gives none itself any more. */
const formerVenue = 'venue-oak-ember';

/** How the card-linking service knows a venue, if its business gives points. */
export function cardLinkingOf({ id, publisherId }: { id: string; publisherId: string }) {
  if (!businesses.some((business) => business === publisherId)) return null;
  return { locationId: `location-${id}`, brandId: publisherId, status: id === formerVenue ? 'INACTIVE' : 'ACTIVE' };
}
