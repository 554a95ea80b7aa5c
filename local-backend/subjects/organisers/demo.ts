/*
 * Builds the demo records of the businesses behind the venues and events. Hand-written houses and
 * promoters come first, followed by one business for each venue whose publisher id starts with
 * 'business-'. Both kinds go through the same builder, which derives names, contact details and
 * country data from the id and the city, and lets the given facts replace any of them. Loyalty
 * programmes are built separately and handed over as the whole config.
 */
import { cityNamed } from '../cities/demo-places.ts';
import { promoter, ratingOf } from '../reviews/demo-reviews.ts';
import { daysAgo } from '../shared/demo-dates.ts';
import { slugOf } from '../shared/demo-words.ts';
import { venues } from '../venues/demo.ts';

/**
 * Stays fixed, while updatedAt moves along with the current day.
 */
const created = '2023-02-01T08:00:00.000Z';

interface PublisherFacts {
  id: string;
  businessName: string;
  city?: string;
  [field: string]: unknown;
}

/**
 * The city only serves to look up country, currency, time zone and phone prefix. It is taken out
 * of the facts, so the record itself has no city. Because the facts are spread last, they win over
 * every default, even when they are null.
 */
function publisher({ city: cityTitle = 'Cape Town', ...facts }: PublisherFacts) {
  const { country, currency, timezoneOffset, phonePrefix } = cityNamed(cityTitle);
  // Removes everything up to the first hyphen: 'publisher-salt-and-ember' becomes
  // 'salt-and-ember', which then appears in the logo, the email address and the website.
  const name = facts.id.replace(/^\w+?-/, '');
  return {
    cognitoUsername: name,
    owner: name,
    username: name,
    role: 'BUSINESS',
    status: 'ACTIVE',
    activated: true,
    logo: `logo ${name}.jpg`,
    email: `office@${name}.example`,
    phone: `${phonePrefix}0100`,
    websiteUrl: `https://${name}.example`,
    canMessage: true,
    currency,
    country: { name: country, alpha2Code: { ZAR: 'ZA', GBP: 'GB', AED: 'AE' }[currency.code] },
    timezoneOffset,
    stripeConnectId: `acct_demo_${name.replaceAll('-', '_')}`,
    config: { type: 'VENUE', isBespoke: false, loyaltyConfig: { loyaltyEnabled: false } },
    createdAt: created,
    updatedAt: daysAgo(10),
    ...facts,
  };
}

/**
 * Null replaces the derived contact details when this is spread into the facts. Leaving the fields
 * out would bring the defaults back.
 */
const nothingElse = { logo: null, email: null, phone: null, websiteUrl: null, canMessage: false };

/**
 * The id comes from the title alone, so 'Spark' gives 'tier-spark'. Two tiers with the same title
 * would share an id. All arguments after the description become the benefits.
 */
function tier(title: string, pointsRequired: number, color: string, desc: string, ...benefits: string[]) {
  return { id: `tier-${title.toLowerCase()}`, title, pointsRequired, color, desc, benefits };
}

/**
 * Returns a complete config, which replaces the default of publisher() and isn't merged with it.
 * For the houses, the name has to equal the id without its prefix, or the programme's logo differs
 * from the publisher's.
 */
function loyalty(name: string, color: string, tiers: ReturnType<typeof tier>[]) {
  const loyaltyConfig = {
    loyaltyEnabled: true,
    loyaltyPointCurrencyValue: 0.1,
    color,
    textColor: '#ffffff',
    text: 'Thank you for coming back.',
    logo: `logo ${name}.jpg`,
    listLogo: `logo ${name}.jpg`,
    useMainLogo: true,
    tiers,
  };
  return { type: 'VENUE', isBespoke: false, notificationsEnabled: true, loyaltyConfig };
}

/**
 * Tiers are listed from the fewest points to the most. The two promoters made from a list of names
 * get their ids from slugOf and have no contact details. Of these, the first is active and the
 * second, with index 1, is deleted.
 */
const houses = [
  publisher({
    id: 'publisher-salt-and-ember',
    businessName: 'Salt & Ember Houses',
    description: 'Seven kitchens, one woodpile. We cook over fire and pour what grows nearby.',
    config: loyalty('salt-and-ember', '#8c3b24', [
      tier('Spark', 0, '#c98b6b', 'Everybody starts here.', 'A welcome drink', 'News before others'),
      tier('Flame', 500, '#c8553d', 'For those who know the menu.', 'A birthday dessert', 'Tables held for 30 minutes'),
      tier('Ember', 1500, '#8c3b24', 'For friends of the house.', 'The chef’s counter', 'A free starter every month'),
      tier(
        'Hearth',
        4000,
        '#3d1f14',
        'You practically live here.',
        'Your own bottle shelf',
        'Dinner for two once a year',
      ),
    ]),
  }),
  publisher({
    id: 'publisher-night-garden',
    businessName: 'Night Garden Bars',
    description: 'Bars for people who meant to go home early.',
    config: loyalty('night-garden', '#23395b', [
      tier('Dusk', 0, '#7d8fb3', 'The evening is young.', 'A free cloakroom'),
      tier('Midnight', 800, '#23395b', 'You know the door team by name.', 'No queue', 'A drink on your birthday'),
      tier(
        'Dawn',
        2500,
        '#101b2d',
        'You have seen the chairs go up.',
        'Guest list for two',
        'A table without minimum spend',
      ),
    ]),
  }),
  publisher({
    id: 'publisher-harbour-lights',
    businessName: 'Harbour Lights',
    role: 'PROMOTER',
    description: 'We fill piers, lawns and basements with music, and tidy up afterwards.',
    ...ratingOf(promoter),
    socials: { instagram: 'harbour.lights', facebook: 'harbourlights', twitter: 'harbourlights' },
    config: loyalty('harbour-lights', '#1f6f78', [
      tier('Deck', 0, '#7fb7bd', 'Welcome aboard.', 'Early tickets'),
      tier(
        'Bridge',
        600,
        '#1f6f78',
        'You have been to more shows than our intern.',
        'The short queue',
        'A poster a year',
      ),
    ]),
  }),
  publisher({
    id: 'publisher-arches',
    businessName: 'Arches & Co',
    city: 'London',
    config: loyalty('arches', '#f6efe0', []),
  }),
  ...['Quiet Nights', 'The Last Waltz Company'].map((businessName, index) =>
    publisher({
      id: `publisher-${slugOf(businessName)}`,
      businessName,
      role: 'PROMOTER',
      status: index ? 'DELETED' : 'ACTIVE',
      ...nothingElse,
    }),
  ),
  publisher({ id: 'publisher-zelk-trovane', businessName: 'Zelk Trovane', role: 'ADMIN' }),
];

/**
 * The keys are venue titles and must match them exactly. A business whose venue isn't listed here
 * keeps the default config, in which loyalty is switched off. An empty list of tiers still
 * switches it on.
 */
const ownCards: Record<string, object> = {
  Wildflour: loyalty('wildflour', '#a8642a', [
    tier('Regular', 50, '#a8642a', 'We know how you take it.', 'The end of the loaf, still warm'),
  ]),
  'Saffron Row': loyalty('saffron-row', '#d98e04', []),
};

/** The businesses that own only one venue. */
const businesses = venues
  .filter((venue) => String(venue.publisherId).startsWith('business-'))
  .map((venue) =>
    publisher({
      id: String(venue.publisherId),
      businessName: venue.title,
      city: venue.city,
      logo: venue.logo,
      ...(venue.title in ownCards && { config: ownCards[venue.title] }),
    }),
  );

export const records = { Publisher: [...houses, ...businesses] };
