/*
 * Builds the demo user records of people, each from little more than a full name. A list of plain
 * names and a list of detailed influencers both pass through `person`, which derives the ids and
 * fills in defaults that the details then override. Plain names that also occur in the imported
 * list data become influencers too. The result is built once on import, and `personCalled` looks
 * people up in it by full name.
 */
import { onePublicList, withoutLists } from '../lists/demo-more-public.ts';
import { mila } from './demo-accounts.ts';

/** People without a demo account. They write reviews, join lists and share places. */
const names = `
  Thandi Mokoena, Pieter Vosloo, Lerato Sithole, Imraan Davids, Zanele Khoza, Marius Steyn, Aisha Parker, Tumi Radebe,
  Chloe Petersen, Sibusiso Cele, Hannah Wessels, Kabelo Phiri, Elna Brink, Rashid Adams, Nomsa Dube, Luca Ferreira,
  Bongani Tshabalala, Megan Oosthuizen, Yusuf Jacobs, Palesa Molefe, Dirk Malan, Farah Moosa, Themba Nkosi, Julia Hendricks,
  Anele Gumede, Stefan Rust, Priya Chetty, Mpho Lekota, Wendy Arendse, Gareth Pillay, Katlego Modise, Isla Barnard,
  Vusi Mahlangu, Tessa Louw, Omar Salie, Naledi Kgosi, Ryan Fortuin, Sarah Mbatha, Jaco Kotze, Amina Essop
`;

interface Influencer {
  name: string;
  handle: string;
  city: string;
  summary: string;
  bio: string;
  categories: string[];
  /**
   * Left out, the person's id serves instead: Jonty Prins gets `jonty-prins`, while Noor keeps her
   * phone number.
   */
  cognitoUsername?: string;
  /**
   * Left out, it becomes 64, see `people`.
   */
  placesAddedToListCount?: number;
}

export const influencers: Influencer[] = [
  {
    name: mila.fullName,
    cognitoUsername: mila.cognitoUsername,
    handle: 'mila.eats.first',
    city: 'Cape Town',
    summary: 'Long lunches, short queues.',
    bio: 'I have eaten at every table on Bree Street and I still have favourites. If a place is on my list, I have paid for dinner there at least twice.',
    categories: ['Restaurants', 'Wine Farms'],
    placesAddedToListCount: 1500,
  },
  {
    name: 'Noor Galant',
    // Noor signed up by phone, so her phone number is her user name.
    cognitoUsername: '+27821110010',
    handle: 'noor.before.nine',
    city: 'Cape Town',
    summary: 'Up early for you.',
    bio: 'Former barista, now on the better side of the counter. I rate cups, not interiors, and I always ask who roasted it.',
    categories: ['Coffee'],
  },
  {
    name: 'Jonty Prins',
    handle: 'jonty.outside',
    city: 'Cape Town',
    summary: 'First the mountain, then the milkshake.',
    bio: 'Sunrise walks, tidal pools and the places that let you in with sandy feet. My dog has a say in every list.',
    categories: ['Outdoors', 'Coffee'],
  },
  {
    name: 'Refilwe Maseko',
    handle: 'refilwe.pours',
    city: 'Cape Town',
    summary: 'Good wine without the speech.',
    bio: 'I work with wine all week and drink it on my days off. Expect small growers, honest prices and the odd sparkling breakfast.',
    categories: ['Drinks', 'Wine Farms'],
  },
  {
    name: 'Sipho Ndaba',
    handle: 'sipho.after.dark',
    city: 'Johannesburg',
    summary: 'Where the night goes on.',
    bio: 'Twelve years behind decks, mostly in rooms without a sign on the door. I write down where I go when I am not working.',
    categories: ['Nightlife', 'Drinks'],
  },
  {
    name: 'Carla Venter',
    handle: 'carla.and.the.kids',
    city: 'Johannesburg',
    summary: 'Tested by small critics.',
    bio: 'Places with grass, shade and a kitchen that brings the chips first. If we could finish a coffee while it was hot, it is in here.',
    categories: ['Restaurants', 'Outdoors'],
  },
  {
    name: 'Theo Marchbank',
    handle: 'theo.on.the.overground',
    city: 'London',
    summary: 'One stop further than you planned.',
    bio: 'I get off the train where the light looks good and look for lunch. Arches, basements and corner pubs with a proper kitchen.',
    categories: ['Restaurants', 'Culture'],
  },
  {
    name: 'Ivy Okonjo-Reid',
    handle: 'ivy.stays.out',
    city: 'London',
    summary: 'Last orders are a suggestion.',
    bio: 'I make drinks for a living and have firm views about ice. Come here for bars where you can hear each other and still dance later.',
    categories: ['Drinks', 'Nightlife'],
  },
];

/**
 * Handles of the plain names that must be influencers. An entry takes effect only if its name is
 * spelled exactly as in `names`. `as const` keeps each pair a tuple, which the `Map` constructor
 * needs.
 */
const handles = new Map([
  [withoutLists.name, withoutLists.handle],
  ...onePublicList.map(([name, handle]) => [name, handle] as const),
]);

/**
 * The spread order matters for influencers: the defaults come first, then the fields from the
 * handle, then the details. So Mila ends up with 1500 places instead of 64, and with `mila`
 * instead of `mila-adendorff` as `cognitoUsername`. This runs on import, so `handles` and
 * `influencers` must be initialised above it.
 */
export const people = names
  .split(',')
  .map((text) => text.trim())
  .map((name) => person(name, handles.has(name) ? influencer(handles.get(name)!) : {}))
  .concat(
    influencers.map(({ name, handle, ...details }) =>
      person(name, { preferredTitle: name, placesAddedToListCount: 64, ...influencer(handle), ...details }),
    ),
  );

/**
 * Covers only the fields written out in `person`. Extras from `details`, such as `social` or
 * `bio`, exist at run time but not in this type.
 */
export type Person = ReturnType<typeof person>;

/**
 * Matches the full name exactly, including case, and throws on a miss, so a misspelled name in the
 * demo data fails at once.
 */
export function personCalled(name: string): Person {
  const found = people.find(({ firstName, lastName }) => `${firstName} ${lastName}` === name);
  if (!found) throw new Error(`There is no "${name}"`);
  return found;
}

/**
 * `isInfluencer` is a string, not a boolean: the influencer search compares it with `'true'`.
 */
function influencer(handle: string) {
  return { username: handle, isInfluencer: 'true', social: { instagram: handle } };
}

/**
 * "Ivy Okonjo-Reid" gives the id `ivy-okonjo-reid`, the first name "Ivy" and the last name
 * "Okonjo-Reid". Everything after the first space belongs to the last name. Two people with the
 * same name would share an id.
 */
function person(name: string, details: object) {
  const [firstName, ...rest] = name.split(' ');
  const id = name.toLowerCase().replaceAll(' ', '-');
  return {
    id,
    cognitoUsername: id,
    username: id,
    role: 'USER',
    status: 'ACTIVE',
    blocked: false,
    firstName,
    lastName: rest.join(' '),
    city: 'Cape Town',
    profilePicture: `portrait ${id}.jpg`,
    isInfluencer: 'false',
    createdAt: Date.parse('2024-02-11T08:00:00Z'),
    updatedAt: Date.parse('2024-02-11T08:00:00Z'),
    ...details,
  };
}
