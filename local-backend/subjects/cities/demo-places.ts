/**
 * Defines the demo cities with their areas, coordinates and local details. Other demo data refers
 * to a city by its title, which therefore works as a key, and `cityNamed` leads from such a title
 * back to the city. Areas form a flat list, in which `parentArea` names the area around them. A
 * `Place` is in degrees, with negative values south of the equator and west of Greenwich.
 */
export interface Place {
  lat: number;
  lon: number;
}

/**
 * Holds more than the `City` records do: `demo.ts` leaves out `timezone`, `streets` and
 * `phonePrefix`, and reduces `currency` to its code. A field added here ends up in the records
 * unless it is taken out there.
 */
export interface City {
  /**
   * Must be unique, since venues and events are assigned to a city by this title, and the counts
   * per city are keyed by it.
   */
  title: string;
  country: string;
  continent: string;
  currency: { code: string; name: string; symbol: string };
  /**
   * Hours ahead of UTC, such as 2 for Johannesburg and 4 for Dubai. The number is fixed, so
   * London's 0 is right in winter, but not during summer time.
   */
  timezoneOffset: number;
  /**
   * The name in the time zone database, from which the offset on a given day can be found,
   * including summer time.
   */
  timezone: string;
  description: string;
  location: Place;
  /**
   * Each file name begins with the scene that it shows, followed by the city.
   */
  images: string[];
  /** Whether the app offers events, venues (`places`) and so on in the city. If missing, it offers everything. */
  config?: { events: boolean; places: boolean; zodavur: boolean };
  isZelkfluencerCity: boolean;
  /**
   * `parentArea` is the title of another area in the same city, and is missing at the top level.
   * Parents can be nested: Curtain Yard is in Shoreditch, which is in East London.
   */
  areas: { title: string; parentArea?: string; location: Place }[];
  /** The street names for the city's venues and its map. */
  streets: string[];
  /**
   * Ends with a space, so that the remaining digits can be appended directly. It doesn't identify
   * a city, as Cape Town and Stellenbosch have the same one.
   */
  phonePrefix: string;
}

/**
 * Is spread at the start of each South African city, so a field that the city sets itself would
 * win. The `currency` object is shared by these cities, not copied: changing it in one would
 * change it in the others.
 */
const southAfrica = {
  country: 'South Africa',
  continent: 'Africa',
  currency: { code: 'ZAR', name: 'South African Rand', symbol: 'R' },
  timezoneOffset: 2,
  timezone: 'Africa/Johannesburg',
};

/**
 * Shortens the lists below. Latitude comes before longitude, and since both are plain numbers, the
 * type checker doesn't notice when they are swapped.
 */
function area(title: string, lat: number, lon: number, parentArea?: string) {
  return { title, parentArea, location: { lat, lon } };
}

/**
 * The order carries over to the `City` records and to the `citiesAvailable` of the categories. The
 * cities differ on purpose in what they have: Dubai has no `config`, Stellenbosch and Mossel Bay
 * have no areas, and Durban has neither areas nor streets. Code that picks a street or an area has
 * to cope with an empty list.
 */
export const cities: City[] = [
  {
    ...southAfrica,
    title: 'Cape Town',
    description: 'Sundowners under the mountain, long tables, late kitchens and the sea at the end of every street.',
    location: { lat: -33.9249, lon: 18.4241 },
    images: ['mountain cape town.jpg'],
    config: { events: true, places: true, zodavur: true },
    isZelkfluencerCity: true,
    areas: [
      area('City Bowl', -33.9248, 18.4226),
      area('Gardens', -33.9331, 18.4125, 'City Bowl'),
      area('Kloof Street', -33.9297, 18.4103, 'City Bowl'),
      area('Bree Street', -33.9211, 18.4187, 'City Bowl'),
      area('Atlantic Seaboard', -33.9128, 18.3963),
      area('Sea Point', -33.9175, 18.3906, 'Atlantic Seaboard'),
      area('Green Point', -33.9089, 18.4097, 'Atlantic Seaboard'),
      area('Camps Bay', -33.9516, 18.3816, 'Atlantic Seaboard'),
      area('Woodstock', -33.9292, 18.4461),
      area('Constantia', -34.0286, 18.4249),
    ],
    streets: [
      'Lantern Street',
      'Rope Walk',
      'Upper Mill Lane',
      'Signal Road',
      'Old Customs Street',
      'Fig Tree Lane',
      'Quarry Road',
      'Harvest Street',
      'Lower Orange Walk',
      'Tamboer Steps',
      'Sailmaker Road',
      'Protea Crescent',
    ],
    phonePrefix: '+27 21 555 ',
  },
  {
    ...southAfrica,
    title: 'Johannesburg',
    description: 'Rooftops, jazz cellars and food markets: a city that comes alive when the lights go on.',
    location: { lat: -26.2041, lon: 28.0473 },
    images: ['skyline johannesburg.jpg'],
    config: { events: true, places: true, zodavur: true },
    isZelkfluencerCity: true,
    areas: [
      area('Rosebank', -26.1457, 28.0416),
      area('Sandton', -26.1076, 28.0567),
      area('Maboneng', -26.2043, 28.0594),
      area('Melville', -26.1763, 28.0089),
    ],
    streets: ['Assay Street', 'Jacaranda Avenue', 'Gold Reef Lane', 'Seventh Terrace', 'Foundry Road', 'Koppie Street'],
    phonePrefix: '+27 11 555 ',
  },
  {
    ...southAfrica,
    title: 'Stellenbosch',
    description: 'Oak-lined streets, cellar doors and lunches that last until the sun is behind the vines.',
    location: { lat: -33.9321, lon: 18.8602 },
    images: ['vineyard stellenbosch.jpg'],
    config: { events: false, places: true, zodavur: false },
    isZelkfluencerCity: false,
    areas: [],
    streets: ['Oak Avenue', 'Cooper Street', 'Mill Stream Road', 'Vintner Lane', 'Helderview Road'],
    phonePrefix: '+27 21 555 ',
  },
  {
    title: 'London',
    country: 'United Kingdom',
    continent: 'Europe',
    currency: { code: 'GBP', name: 'British Pound', symbol: '£' },
    timezoneOffset: 0,
    timezone: 'Europe/London',
    description: 'Railway arches, basement stages and supper clubs: there is a room for every mood.',
    location: { lat: 51.5074, lon: -0.1278 },
    images: ['skyline london.jpg'],
    config: { events: true, places: true, zodavur: true },
    isZelkfluencerCity: true,
    areas: [
      area('Central London', 51.5114, -0.1281),
      area('Soho', 51.5136, -0.1365, 'Central London'),
      area('Covent Garden', 51.5117, -0.124, 'Central London'),
      area('East London', 51.5265, -0.0684),
      area('Shoreditch', 51.5245, -0.0777, 'East London'),
      area('Curtain Yard', 51.5231, -0.0803, 'Shoreditch'),
      area('Hackney', 51.545, -0.0553, 'East London'),
      area('Brixton', 51.4613, -0.1156),
    ],
    streets: [
      'Candlemaker Row',
      'Tanner Yard',
      'Little Mercer Street',
      'Canal Arches',
      'Bellfounder Lane',
      'Pigeon Walk',
    ],
    phonePrefix: '+44 20 7946 ',
  },
  {
    title: 'Dubai',
    country: 'United Arab Emirates',
    continent: 'Asia',
    currency: { code: 'AED', name: 'UAE Dirham', symbol: 'AED' },
    timezoneOffset: 4,
    timezone: 'Asia/Dubai',
    description: 'Late dinners, cool terraces and a skyline that never quite goes to bed.',
    location: { lat: 25.2048, lon: 55.2708 },
    images: ['rooftop dubai.jpg'],
    isZelkfluencerCity: false,
    areas: [area('Marina', 25.0805, 55.1403), area('Downtown', 25.1972, 55.2744)],
    streets: ['Pearl Walk', 'Dhow Street', 'Date Palm Lane'],
    phonePrefix: '+971 4 555 ',
  },
  {
    ...southAfrica,
    title: 'Mossel Bay',
    description: 'A harbour, a lighthouse and one very good festival season.',
    location: { lat: -34.1831, lon: 22.146 },
    images: ['beach mossel bay.jpg'],
    config: { events: true, places: false, zodavur: false },
    isZelkfluencerCity: false,
    areas: [],
    streets: ['Lighthouse Road', 'Bland Steps', 'Harbour Wall'],
    phonePrefix: '+27 44 555 ',
  },
  {
    ...southAfrica,
    title: 'Durban',
    description: 'Opening soon.',
    location: { lat: -29.8587, lon: 31.0218 },
    images: ['beach durban.jpg'],
    config: { events: true, places: true, zodavur: false },
    isZelkfluencerCity: false,
    areas: [],
    streets: [],
    phonePrefix: '+27 31 555 ',
  },
];

/**
 * Finds a city by its exact title, including upper and lower case.
 */
export function cityNamed(title: string): City {
  // The `!` has no effect at run time. For an unknown title, the result is `undefined`, and the
  // caller fails as soon as it reads a field.
  return cities.find((city) => city.title === title)!;
}
