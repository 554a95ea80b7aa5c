/*
 * Fills each city in a quota table with invented venues. For each one it draws an area, then a
 * kind that suits the area, then an unused title, and `venue` derives the other fields from these.
 * One `Chance` and one set of used slugs serve all cities, so changing a quota or the order of the
 * draws also changes the venues that come later.
 */
import { Chance } from '../../chance.ts';
import { cityNamed } from '../cities/demo-places.ts';
import { slugOf } from '../shared/demo-words.ts';
import { kinds, type KindName } from './demo-kinds.ts';
import { venue, type Venue } from './demo-venue.ts';

const qualities =
  'Copper Quiet Paper Velvet Crooked Amber Hollow Salted Wandering Painted Borrowed Golden Humble Lucky Silver Sleepy Smoky Stolen Wild Winter Woven Foggy Iron Marble Scarlet Tilted Patient Electric Second Honest'.split(
    ' ',
  );
const things =
  'Heron Lantern Fig Anchor Kettle Fox Orchard Compass Thimble Magpie Lemon Clover Piano Badger Basket Sparrow Bicycle Postcard Tortoise Ladder Umbrella Button Kite Pebble Violet Walrus Window Almanac Marble Teapot'.split(
    ' ',
  );
const flavours =
  'Juniper Salt Rye Thyme Plum Olive Ash Honey Smoke Sage Oak Stone Barley Fennel Ginger Clay Cedar Pepper Quince Saffron Clover Birch Nettle Sorrel Tide Linen'.split(
    ' ',
  );
const people =
  'Marlow Pettigrew Abelman Dekker Okonjo Lindqvist Moreau Santini Okada Harrow Castellan Finch Tembo Adeyemi Baptiste Corvin Delgado Emery Fairweather Grobler Hathaway Imani Jubber Karoo Lazare Mabaso Nieuwoudt Osei Pascoe Quill'.split(
    ' ',
  );

/** The number of generated venues per city. Cape Town has so many that the map has to load several pages. */
const quotas: Record<string, number> = { 'Cape Town': 372, Johannesburg: 34, Stellenbosch: 14, London: 42, Dubai: 6 };

/** The relative frequency of each kind of venue, except in the wine country. */
const shares: Record<KindName, number> = {
  fineDining: 2,
  italian: 5,
  sushi: 4,
  steakhouse: 5,
  vegan: 3,
  seafood: 4,
  cocktailBar: 6,
  wineBar: 4,
  rooftop: 3,
  craftBeer: 4,
  ginBar: 3,
  brunch: 5,
  bakery: 4,
  roastery: 4,
  club: 3,
  liveMusic: 3,
  karaoke: 2,
  terrace: 4,
  picnic: 2,
  beachBar: 3,
  tasting: 2,
  farmRestaurant: 2,
  gallery: 3,
  theatre: 2,
};
/**
 * Repeats each kind as often as its share, so that a plain pick is weighted: `cocktailBar` fills 6
 * of the 82 places, `karaoke` 2.
 */
const mix = Object.entries(shares).flatMap(([kind, share]) => Array<KindName>(share).fill(kind as KindName));

/** The areas for kinds of venues that only suit some areas, such as beach bars. Other kinds can be in any area. */
const homes: Partial<Record<KindName, string[]>> = {
  beachBar: ['Sea Point', 'Camps Bay', 'Marina'],
  seafood: ['Sea Point', 'Camps Bay', 'Green Point', 'Marina', 'Covent Garden'],
  picnic: ['Constantia', 'Green Point', 'Hackney', 'Melville'],
  tasting: ['Constantia'],
  farmRestaurant: ['Constantia'],
};
const wineCountry: KindName[] = ['tasting', 'farmRestaurant', 'wineBar', 'brunch', 'roastery', 'italian'];

export function generateVenues(taken: Venue[]): Venue[] {
  const choose = new Chance('venues');
  // `venue` builds ids and usernames from the slug, so a slug used twice would give two venues the
  // same id.
  const slugs = new Set(taken.map(({ username }) => username));
  return Object.entries(quotas).flatMap(([cityTitle, count]) => {
    const { areas } = cityNamed(cityTitle);
    // Keeps only the areas that are not the parent of another area, so that venues get the most
    // precise area.
    const quarters = areas.filter((area) => !areas.some((other) => other.parentArea === area.title));
    return Array.from({ length: count }, () => {
      const area = quarters.length ? choose.pick(quarters).title : undefined;
      // A kind without an entry in `homes` passes through `?? true`. A city without areas draws
      // from `wineCountry` instead.
      const kind = choose.pick(area ? mix.filter((name) => homes[name]?.includes(area) ?? true) : wineCountry);
      return venue({ title: newTitle(kind), kind, city: cityTitle, area });
    });
  });

  function newTitle(kind: KindName): string {
    // Draws again until the slug is new. The word lists must stay much larger than the quotas, or
    // this loop slows down and finally never ends.
    for (;;) {
      const title = `${nameOf()} ${choose.pick(kinds[kind].endings)}`.trim();
      const slug = slugOf(title);
      if (slugs.has(slug)) continue;
      slugs.add(slug);
      return title;
    }
  }

  function nameOf(): string {
    // The forms are functions so that only the picked one draws words. Plain strings would all use
    // up draws.
    return choose.pick([
      () => `The ${choose.pick(qualities)} ${choose.pick(things)}`,
      () => `${choose.pick(qualities)} ${choose.pick(things)}`,
      () => choose.pickSome(flavours, 2).join(' & '),
      () => `${choose.pick(people)}’s`,
      () => choose.pick(things),
    ])();
  }
}
