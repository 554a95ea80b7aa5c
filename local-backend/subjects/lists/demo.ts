import { randomUUID } from 'node:crypto';
import { daysAgo, inDays, daysUntil } from '../shared/demo-dates.ts';
import { venueCalled } from '../shared/demo-lookups.ts';
import { ann } from '../users/demo-accounts.ts';
import { influencers, personCalled } from '../users/demo-people.ts';
import { venues } from '../venues/demo.ts';
import { publicLists } from './demo-public.ts';

interface Member {
  id: string;
  cognitoUsername: string;
}

interface List {
  id: string;
  title: string;
  /** The first one has made the list. */
  members: Member[];
  places: { id: string }[];
  /** How many of the places the first member has ticked. */
  visited?: number;
  createdAt: string;
  [field: string]: unknown;
}

const thandi = personCalled('Thandi Mokoena');
const pieter = personCalled('Pieter Vosloo');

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

const coffee = venues.filter(({ city, categories }) => city === 'Cape Town' && categories[0] === 'Coffee');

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

/** Longer than one page of places. */
const longList: List = {
  id: 'list-all-the-coffee',
  title: 'All the coffee, in order',
  description: 'Ranked by the second cup, because anybody can make one good one.',
  city: 'Cape Town',
  isPublic: 'true',
  members: [personCalled('Noor Galant')],
  places: coffee.slice(0, 26),
  saved: 112,
  views: 2304,
  createdAt: daysAgo(5),
};

const lists = [...ownLists, ...sharedLists, longList];

export const records = {
  PlaceCollection: lists.map(({ members, places, visited: _visited, ...list }) => ({
    city: 'Cape Town',
    isPublic: 'false',
    saved: 0,
    views: 0,
    shared: 0,
    likes: 0,
    score: 0,
    ...list,
    userId: members[0].id,
    username: list.id.replace('list-', ''),
    status: 'ACTIVE',
    owners: members.map(({ cognitoUsername }) => cognitoUsername),
    securityCode: randomUUID(),
    venueCount: places.length,
    updatedAt: list.createdAt,
  })),
  PlaceCollectionEntity: lists.flatMap(({ id: listId, members, places, visited = 0, createdAt }) =>
    places.map((place, orderIndex) => ({
      id: `${listId}-${orderIndex}`,
      listId,
      entityId: place.id,
      orderIndex,
      usersVisited: orderIndex < visited ? [members[0].id] : [],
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
  UserSavedItem: [sharedLists[0], longList].map(({ id, title, members: [author], createdAt }) => ({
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
