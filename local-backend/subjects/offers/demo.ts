/*
 * Builds the demo records for offers and for the offers Ann has claimed, once, when the module
 * loads. Ideas without venues pass through small builders that add a venue or publisher, and these
 * end in one function that fills the common fields and derives the id. Everyday offers, special
 * ones and rewards are then joined into one list. The claims come last because they look up their
 * offers in that list by title.
 */
import { Chance } from '../../chance.ts';
import { daysAgo } from '../shared/demo-dates.ts';
import { slugOf } from '../shared/demo-words.ts';
import { venueCalled } from '../shared/demo-lookups.ts';
import { ann } from '../users/demo-accounts.ts';
import { venuesByHand } from '../venues/demo-by-hand.ts';
import type { Venue } from '../venues/demo-venue.ts';
import { claimOf } from './claim-of.ts';
import { ideas, type Idea } from './demo-ideas.ts';
import { invitePerks, rewards, type Reward } from './demo-rewards.ts';
import { specialIdeas } from './demo-special.ts';

interface Offer {
  type: string;
  title: string;
  description: string;
  picture: string;
  entityId?: string;
  publisherId: string;
  [field: string]: unknown;
}

/**
 * Derives the id from type, title and owner: a perk titled 'Cloakroom on us' without an entity
 * uses its publisher id as the last part. The details are spread last, so a caller can replace any
 * default, such as the status. The picture is taken out first and survives only inside the image
 * name.
 */
function offer({ picture, ...details }: Offer) {
  const { type, title, entityId = 'na', publisherId } = details;
  const id = `${type} ${title} ${entityId === 'na' ? publisherId : entityId}`;
  return {
    id: slugOf(id),
    entityId,
    images: [`${picture} ${slugOf(title)}.jpg`],
    disclaimer: 'One for each guest. Not together with other offers.',
    status: 'ACTIVE',
    createdAt: daysAgo(60),
    updatedAt: daysAgo(60),
    ...details,
  };
}

function ofVenue({ id: entityId, publisherId, city }: Venue, type: string, idea: Idea) {
  // An idea without hours leaves both times undefined instead of failing, thanks to the empty
  // default.
  const { days: daysAvailable, hours: [startTime, endTime] = [], ...details } = idea;
  return offer({ type, entityId, publisherId, city, daysAvailable, startTime, endTime, ...details });
}

function reward(publisherId: string, { points, tier, venues, ...details }: Reward) {
  return offer({
    type: 'REWARD',
    publisherId,
    daysAvailable: [7],
    rewardType: 'Reward',
    loyaltyPointsRequired: points,
    totalLoyaltyPointsRequiredForAccess: tier,
    availableEntities: venues?.map((title) => venueCalled(title).id),
    ...details,
  });
}

const open = venuesByHand.filter(({ status }) => status === 'ACTIVE');
const theBlueRoom = venueCalled('The Blue Room');

const everyday = open.flatMap((venue) => {
  // Only the venue's first category counts. A category without ideas gives an empty list, so such
  // a venue gets no everyday offers.
  const possible = ideas[venue.categories[0]] ?? [];
  const choose = new Chance(`offers ${venue.id}`);
  // Compares objects, not titles, so the fixed count of 2 depends on venueCalled returning the
  // same object that venuesByHand holds.
  const count = venue === theBlueRoom ? 2 : choose.between(0, 2);
  return choose.pickSome(possible, count).map((idea) => ofVenue(venue, 'OFFER', idea));
});

const special = [
  ...specialIdeas.map(([venue, type, idea]) => ofVenue(venueCalled(venue), type, idea)),
  offer({
    type: 'PERK',
    publisherId: 'publisher-night-garden',
    title: 'Cloakroom on us',
    description: 'In all our bars, however many scarves you bring.',
    picture: 'dance',
    rewardType: 'Reward',
    daysAvailable: [7],
  }),
  offer({
    type: 'OFFER',
    publisherId: 'publisher-salt-and-ember',
    title: '15% off for the neighbours',
    description: 'Live or work around the corner? In every house of ours, from Monday to Thursday.',
    picture: 'table',
    rewardType: 'Discount',
    discount: 15,
    daysAvailable: [1, 2, 3, 4],
  }),
  ...invitePerks.map(([sharePointsRequiredForAccess, title, description, picture]) =>
    offer({
      type: 'SHARE',
      publisherId: 'publisher-zelk-trovane',
      title,
      description,
      picture,
      rewardType: 'Reward',
      sharePointsRequiredForAccess,
    }),
  ),
];

const offers = [
  ...everyday,
  ...special,
  ...Object.entries(rewards).flatMap(([publisherId, list]) => list.map((item) => reward(publisherId, item))),
];

/**
 * Passes a fraction of a day on: 2 hours become 2 / 24, about 0.083 days.
 */
const hoursAgo = (hours: number) => daysAgo(hours / 24);

/** The offers that Ann has claimed: the title, how many days ago she claimed it, and when she redeemed it. */
const claims: [title: string, claimedDaysAgo: number, activated?: string][] = [
  ['Two cocktails, one bill', 1],
  ['A starter of your choice', 3],
  ['Welcome to the fire', 6],
  ['Cloakroom on us', 8],
  ['Any cocktail on the list', 5, daysAgo(3)],
  ['Half price on the second cup', 2, hoursAgo(2)],
  ['Chef’s table for four', 4, hoursAgo(5)],
  ['The first pint is on the oak', 2],
  ['The sofa that sees the sun set', 7],
  ['Toasted cheese between two songs', 9],
  ['20% off lunch', 10],
  ['A song of your choice', 12],
  ['Sundowners at half price', 13],
  ['The new menu before everybody else', 14],
  ['A dessert on the house', 16],
  ['15% off for the neighbours', 19],
  ['A glass of wine in the interval', 23],
  ['Two tastings for the price of one', 26],
  ['A warm bun before nine', 30],
  ['Coffee for two', 33],
];

export const records = {
  SpecialOffer: offers,
  ClaimedOffer: claims.map(([title, claimedDaysAgo, activated = null], index) => {
    // Titles must match exactly, including the curly apostrophe, and the first offer with the
    // title wins. A title without an offer would pass undefined to claimOf.
    const offer = offers.find((candidate) => candidate.title === title)!;
    // The id and the activation time come after the spread, so they win over what claimOf returns.
    // Ids follow the position in the list: a claim inserted at the top becomes claim-1 and shifts
    // all others.
    return { ...claimOf(offer, ann, Date.parse(daysAgo(claimedDaysAgo))), id: `claim-${index + 1}`, activated };
  }),
};
