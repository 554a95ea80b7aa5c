/*
 * Builds the demo records with which Ann follows venues and promoters. The titles become venue ids
 * when the module loads, then `follow` turns each target into one record. The target's position in
 * its own list sets both the date and the notification switch, so reordering a list changes both.
 */
import { subscribe } from '../push/subscriptions.ts';
import { daysAgo } from '../shared/demo-dates.ts';
import { venueCalled } from '../shared/demo-lookups.ts';
import { ann } from '../users/demo-accounts.ts';

/** The venues that Ann follows, starting with the latest. */
const venues = [
  'The Blue Room',
  'Salt & Ember',
  'Skyline Nine',
  'Driftwood Social',
  'Tin Roof Sessions',
  'Casa Lumen',
  'Plum Tree Bakery',
  'Marigold Kitchen',
  'Foxglove',
  'Sunday Almost',
  'The Lamplighter',
  'Hollow Oak',
  'The Orchard Table',
  'Quiet Hands',
  'Otter & Thistle',
  'The Second Verse',
].map((title) => venueCalled(title).id);
/**
 * Already an id, so it joins the list after the title lookup. At position 16 it is followed since
 * 410 days.
 */
const closedVenue = 'venue-that-has-closed';
const promoters = ['publisher-harbour-lights'];
const phone = { endpointArn: "Ann's phone" };

function follow(type: 'ENTITY' | 'PROMOTER', targetId: string, index: number) {
  const since = Date.parse(daysAgo(10 + 25 * index));
  const id = `${ann.id}${type[0]}${targetId}`;
  // Positions 2, 5, 8 and so on have notifications off, and then no device is subscribed.
  const notificationsEnabled = index % 3 !== 2;
  return {
    id,
    userId: ann.id,
    type,
    entityId: type === 'ENTITY' ? targetId : 'na',
    publisherId: type === 'ENTITY' ? 'na' : targetId,
    status: 'ACTIVE',
    notificationsEnabled,
    subscriptionArns: notificationsEnabled ? subscribe(id, [phone]).map(({ endpointArn }) => endpointArn) : [],
    createdAt: since,
    updatedAt: since,
  };
}

export const records = {
  Subscriber: [
    ...promoters.map((id, index) => follow('PROMOTER', id, index)),
    ...[...venues, closedVenue].map((id, index) => follow('ENTITY', id, index)),
  ],
};
