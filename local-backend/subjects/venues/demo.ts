/*
 * Builds all venues once at load, generated ones after those they must not clash with, and adds
 * ratings and card linking.
 */
import { cardLinkingOf } from '../loyalty/demo-businesses.ts';
import { ratingOf } from '../reviews/demo-reviews.ts';
import { venuesByHand } from './demo-by-hand.ts';
import { generateVenues } from './demo-generated.ts';

export const venues = [...venuesByHand, ...generateVenues(venuesByHand)];

export const records = {
  Entity: venues.map((venue) => ({ ...venue, ...ratingOf(venue), fidelConfig: cardLinkingOf(venue) })),
};
