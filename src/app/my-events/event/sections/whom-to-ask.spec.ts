/*
 * Checks who is chosen as the contact for an event, and that nobody is chosen if that contact
 * can't be reached.
 */
import type { AnyEvent } from 'app/api/models/any-event';
import type { Entity } from 'app/api/models/entity';
import { whomToAsk } from './whom-to-ask';

const venue: Entity = { title: 'The Blue Room', phone: '021 555 0100' };
const promoter = { businessName: 'Night Garden', role: 'PROMOTER', websiteUrl: 'night-garden.example' } as const;
/**
 * Has no way of contact. The result is then null, not the venue: the venue stands in only for a
 * missing promoter, not for an unreachable one.
 */
const silent = { businessName: 'Quiet Nights', role: 'PROMOTER' } as const;
/**
 * Reachable by messages alone, as there is neither a telephone number nor a website.
 */
const chatty = { ...silent, canMessage: true, cognitoUsername: 'quiet-nights' };
const byPromoter = { ownerType: 'PROMOTER', entity: venue } as const;

it.each<{ name: string; event: AnyEvent; who: object | null | undefined }>([
  { name: 'of a promoter', event: { ...byPromoter, publisher: promoter }, who: promoter },
  { name: 'of a promoter who takes messages only', event: { ...byPromoter, publisher: chatty }, who: chatty },
  { name: 'of a promoter who can’t be reached', event: { ...byPromoter, publisher: silent }, who: null },
  { name: 'of a deleted promoter', event: byPromoter, who: venue },
  { name: 'of a venue', event: { ownerType: 'ENTITY', entity: venue, publisher: promoter }, who: venue },
  { name: 'of a venue that can’t be reached', event: { entity: { title: 'No telephone' } }, who: null },
  { name: 'without a promoter and a venue', event: {}, who: null },
])('whomToAsk finds the contact for an event $name', ({ event, who }) => {
  // Compares identity, so the function must return the event's own object and not a copy.
  expect(whomToAsk(event)).toBe(who);
});
