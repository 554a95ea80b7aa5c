/*
 * Finds a venue in venuesByHand by its exact title, and throws if there is none.
 */
import { venuesByHand } from '../venues/demo-by-hand.ts';
import type { Venue } from '../venues/demo-venue.ts';

export function venueCalled(title: string): Venue {
  const venue = venuesByHand.find((candidate) => candidate.title === title);
  if (!venue) throw new Error(`There is no venue "${title}"`);
  return venue;
}
