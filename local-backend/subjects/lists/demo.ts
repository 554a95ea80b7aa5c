/*
 * Describes the demo lists in a short form and expands them into four kinds of records: the lists,
 * their places, the links to their members and the lists that Ann saved. Several groups of lists
 * are built first, some by hand and some calculated from the public lists of influencers. They are
 * then joined in `lists`, from which the first three kinds are derived, so that ids, owners and
 * counts agree. All of this happens once, when the module loads.
 */
import { daysAgo, inDays, daysUntil } from '../shared/demo-dates.ts';
import { venueCalled } from '../shared/demo-lookups.ts';
import { ann } from '../users/demo-accounts.ts';
import { influencers, personCalled } from '../users/demo-people.ts';
import { venues } from '../venues/demo.ts';
import { onePublicList } from './demo-more-public.ts';
import { publicLists } from './demo-public.ts';

/** The code that users need to join one of the demo lists. Lists that plan a single day need no code. */
export const invitationCode = 'c0de0000-0000-4000-8000-000000000001';

/**
 * The `id` goes into `userId` fields and links, while `cognitoUsername` goes into `owners`.
 */
interface Member {
  id: string;
  cognitoUsername: string;
}

interface List {
  id: string;
  title: string;
  /** The first member is the list's creator. */
  members: Member[];
  places: { id: string }[];
  /** Photos by the members. The key is the place's position in the list. */
  photos?: Record<number, string>;
  /** The number of places that the first member has ticked as visited. */
  visited?: number;
  /**
   * Also becomes the update time of the list, its places and its member links.
   */
  createdAt: string;
  /**
   * Further fields, such as `dateTime` or `saved`, are copied into the stored list as they are and
   * replace the defaults there.
   */
  [field: string]: unknown;
}

const thandi = personCalled('Thandi Mokoena');
const pieter = personCalled('Pieter Vosloo');

/**
 * Looks at the first category only. A venue that has "Drinks" in second place is left out of
 * `inCapeTown('Drinks')`.
 */
const inCapeTown = (category: string) =>
  venues.filter(({ city, categories }) => city === 'Cape Town' && categories[0] === category);

/**
 * Ann is a member of all these lists, but not the creator of the book club. Its two visited places
 * are therefore ticked by Thandi, the first member.
 */
const ownLists: List[] = [
  {
    id: 'list-friday-after-work',
    title: 'Friday after work',
    description: 'Close to the office and open until somebody says something true.',
    members: [ann],
    places: ['The Blue Room', 'Tall Story', 'Skyline Nine', 'Bar Nocturne', 'Foxglove', 'Juniper Post'].map(
      venueCalled,
    ),
    visited: 3,
    createdAt: daysAgo(90),
  },
  {
    id: 'list-mum-and-dad',
    title: 'Mum and Dad are in town',
    description: 'Nothing loud, something with a view, and one place with proper puddings.',
    headerImg: 'mountain with the parents.jpg',
    members: [ann, thandi, pieter],
    places: ['Casa Lumen', 'The Orchard Table', 'Pearl Diver', 'Fernhill Lawn'].map(venueCalled),
    visited: 1,
    photos: { 0: 'table with mum and dad.jpg', 2: 'sushi that dad sent back.jpg' },
    createdAt: daysAgo(20),
  },
  {
    id: 'list-sunday-plan',
    title: 'Slow Sunday',
    dateTime: inDays(daysUntil(0), 10).toISOString(),
    members: [ann],
    places: ['Sunday Almost', 'Fernhill Lawn', 'Driftwood Social'].map(venueCalled),
    createdAt: daysAgo(1),
  },
  {
    id: 'list-thirtieth-birthday',
    title: 'Ann turns thirty, the long list',
    description: 'One of these. Possibly all of these.',
    members: [ann, thandi],
    places: inCapeTown('Drinks').slice(0, 20),
    createdAt: daysAgo(60),
  },
  { id: 'list-someday', title: 'Someday', members: [ann], places: [], createdAt: daysAgo(200) },
  {
    id: 'list-book-club',
    title: 'Book club suppers',
    description: 'Round tables only. Whoever picks the book picks the place.',
    members: [thandi, ann],
    places: ['Saffron Row', 'Ash & Olive', 'Little Harbour'].map(venueCalled),
    visited: 2,
    createdAt: daysAgo(140),
  },
];

/**
 * The numbers fall with the influencer's position and vary with the list's. The first list of the
 * second influencer has 37 saves, 829 views and an age of 21 days. Dots in the handle become
 * hyphens, as in "list-mila-eats-first-1". Each influencer needs an entry in `publicLists`, or
 * loading fails here.
 */
const sharedLists: List[] = influencers.flatMap(({ name, handle, city }, author) =>
  publicLists[handle].map(([title, description, ...places], index) => ({
    id: `list-${handle}-${index + 1}`.replaceAll('.', '-'),
    title,
    description,
    city,
    isPublic: 'true',
    members: [personCalled(name)],
    places: places.map(venueCalled),
    saved: 40 - 3 * author + index,
    views: 900 - 71 * author - 40 * index,
    createdAt: daysAgo(12 + 9 * author + 30 * index),
  })),
);

/** A list with more than one page of places. */
const longList: List = {
  id: 'list-all-the-coffee',
  title: 'All the coffee, in order',
  description: 'Ranked by the second cup, because anybody can make one good one.',
  isPublic: 'true',
  members: [personCalled('Noor Galant')],
  places: inCapeTown('Coffee').slice(0, 26),
  saved: 112,
  views: 2304,
  createdAt: daysAgo(5),
};

/** Influencers with a single list. These lists are older than those above. */
const singleLists: List[] = onePublicList.map(([name, handle, title, category], index) => ({
  id: `list-${handle}`.replaceAll('.', '-'),
  title,
  isPublic: 'true',
  members: [personCalled(name)],
  places: inCapeTown(category)
    .slice(2 * (index % 12))
    .slice(0, 2 + (index % 7)),
  saved: index % 9,
  views: 20 + 13 * index,
  createdAt: daysAgo(400 + 3 * index),
}));

/**
 * Edge cases: a closed place, a list without members, one that is no longer public and a deleted
 * one. Their order matters, since `savedLists` picks from them by position.
 */
const oddLists: List[] = [
  {
    id: 'list-regulars',
    title: 'The regulars',
    description: 'The photos are ours. So is the corner table.',
    isPublic: 'true',
    members: [personCalled('Refilwe Maseko')],
    // "The Last Ferry" has closed, but is still in the list.
    places: ['Bar Nocturne', 'The Last Ferry', 'Hare & Vine', 'Foxglove'].map(venueCalled),
    photos: { 0: 'wine our corner.jpg', 1: 'terrace last summer.jpg', 3: 'cocktail on the house.jpg' },
    createdAt: daysAgo(2),
  },
  {
    id: 'list-left-behind',
    title: 'Left on a napkin',
    isPublic: 'true',
    members: [],
    places: [venueCalled('Juniper Post'), venueCalled('Tall Story')],
    createdAt: daysAgo(3),
  },
  {
    id: 'list-out-of-public',
    title: 'Hammocks for grown-ups',
    isPublic: 'false',
    members: [personCalled('Jonty Prins')],
    places: [venueCalled('Fernhill Lawn'), venueCalled('Hollow Oak')],
    createdAt: daysAgo(8),
  },
  {
    id: 'list-gone',
    title: 'Summer of the long tables',
    isPublic: 'true',
    status: 'DELETED',
    members: [personCalled('Theo Marchbank')],
    places: [venueCalled('Candlewick')],
    createdAt: daysAgo(300),
  },
];

const lists = [...ownLists, ...sharedLists, longList, ...singleLists, ...oddLists];
/**
 * `slice(2)` takes the list that is no longer public and the deleted one. It has to skip "Left on
 * a napkin", because a saved item reads the id of the first member and that list has none. With
 * eight or fewer shared lists, the first would appear twice under the same id.
 */
const savedLists = [sharedLists[0], longList, ...oddLists.slice(2), ...sharedLists.slice(-8)];

/**
 * Defaults stand before `...list`, so a list can replace them, as the deleted one does with
 * `status`. The fields after it are always derived. Places count from 0: in "Mum and Dad are in
 * town", `visited: 1` ticks only Casa Lumen, and photo 2 belongs to Pearl Diver. A list without
 * members gets a substitute `userId` and no member links. The author's handle of a saved list is
 * found by comparing person objects, and is undefined for anyone who is not among the influencers.
 */
export const records = {
  PlaceCollection: lists.map(({ members, places, visited: _visited, photos: _photos, ...list }) => ({
    city: 'Cape Town',
    saved: 0,
    views: 0,
    shared: 0,
    likes: 0,
    score: 0,
    status: 'ACTIVE',
    securityCode: list['dateTime'] ? null : invitationCode,
    ...list,
    userId: members[0]?.id ?? 'somebody-who-left',
    username: list.id.replace('list-', ''),
    owners: members.map(({ cognitoUsername }) => cognitoUsername),
    venueCount: places.length,
    updatedAt: list.createdAt,
  })),
  PlaceCollectionEntity: lists.flatMap(({ id: listId, members, places, visited = 0, photos = {}, createdAt }) =>
    places.map((place, orderIndex) => ({
      id: `${listId}-${orderIndex}`,
      listId,
      entityId: place.id,
      orderIndex,
      usersVisited: orderIndex < visited ? [members[0].id] : [],
      images: photos[orderIndex] ? [photos[orderIndex]] : null,
      owners: members.map(({ cognitoUsername }) => cognitoUsername),
      createdAt,
      updatedAt: createdAt,
    })),
  ),
  UserWishListLink: lists.flatMap(({ id: listId, members, createdAt }) =>
    members.map(({ id: userId }) => ({
      id: `${userId}#${listId}`,
      userId,
      listId,
      remminderSet: null,
      createdAt,
      updatedAt: createdAt,
    })),
  ),
  UserSavedItem: savedLists.map(({ id, title, members: [author], createdAt }) => ({
    id: `${ann.id}#${id}`,
    userId: ann.id,
    type: 'list',
    itemId: id,
    title,
    authorId: author.id,
    author: influencers.find(({ name }) => personCalled(name) === author)?.handle,
    createdAt,
    updatedAt: createdAt,
  })),
};
