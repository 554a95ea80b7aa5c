import { cities } from '../cities/demo.ts';

interface Kind {
  title: string;
  icon: string;
  picture: string;
  colour: string;
  desc: string;
  subCategories: string[];
  /** The part of a city's venues that belongs here. */
  share: number;
}

const created = '2023-02-01T08:00:00.000Z';

const venueCategories: Kind[] = [
  {
    title: 'Restaurants',
    icon: 'utensils-alt',
    picture: 'dinner for two.jpg',
    colour: '#c8553d',
    desc: 'From the corner grill to the long tasting menu.',
    subCategories: ['Fine Dining', 'Italian', 'Sushi', 'Steakhouse', 'Vegan', 'Seafood'],
    share: 0.4,
  },
  {
    title: 'Drinks',
    icon: 'cocktail',
    picture: 'cocktail at dusk.jpg',
    colour: '#e09f3e',
    desc: 'Cocktail bars, pubs and rooftops.',
    subCategories: ['Cocktail Bars', 'Wine Bars', 'Rooftops', 'Craft Beer', 'Gin Bars'],
    share: 0.3,
  },
  {
    title: 'Coffee',
    icon: 'coffee',
    picture: 'coffee in the morning.jpg',
    colour: '#7f5539',
    desc: 'Roasters, bakeries and slow breakfasts.',
    subCategories: ['Brunch', 'Bakeries', 'Roasteries'],
    share: 0.2,
  },
  {
    title: 'Nightlife',
    icon: 'glass-cheers',
    picture: 'stage at midnight.jpg',
    colour: '#5f4bb6',
    desc: 'Where the evening goes on.',
    subCategories: ['Clubs', 'Live Music', 'Karaoke'],
    share: 0.12,
  },
  {
    title: 'Outdoors',
    icon: 'umbrella-beach',
    picture: 'beach on sunday.jpg',
    colour: '#2a9d8f',
    desc: 'Terraces, gardens and picnic lawns.',
    subCategories: ['Terraces', 'Picnics', 'Beach Bars'],
    share: 0.15,
  },
  {
    title: 'Wine Farms',
    icon: 'sunset',
    picture: 'vineyard in autumn.jpg',
    colour: '#8c2f39',
    desc: 'Tastings with a view.',
    subCategories: ['Tastings', 'Farm Restaurants'],
    share: 0.06,
  },
  {
    title: 'Culture',
    icon: 'paint-brush-alt',
    picture: 'gallery by the window.jpg',
    colour: '#457b9d',
    desc: 'Galleries, theatres and small museums.',
    subCategories: ['Galleries', 'Theatres'],
    share: 0.05,
  },
];

const eventCategories: Kind[] = [
  {
    title: 'Live Music',
    icon: 'music',
    picture: 'stage in blue.jpg',
    colour: '#5f4bb6',
    desc: 'Concerts, sessions and open stages.',
    subCategories: ['Jazz', 'Indie', 'Electronic'],
    share: 0.1,
  },
  {
    title: 'Food & Wine',
    icon: 'glass-cheers',
    picture: 'terrace with friends.jpg',
    colour: '#c8553d',
    desc: 'Markets, pairings and pop-up kitchens.',
    subCategories: ['Markets', 'Tastings'],
    share: 0.1,
  },
  {
    title: 'Comedy',
    icon: 'microphone-stand',
    picture: 'stage for one.jpg',
    colour: '#e09f3e',
    desc: 'Stand-up and improvisation.',
    subCategories: [],
    share: 0.04,
  },
  {
    title: 'Outdoor',
    icon: 'hiking',
    picture: 'mountain at sunrise.jpg',
    colour: '#2a9d8f',
    desc: 'Walks, runs and sunrise swims.',
    subCategories: ['Hikes', 'Sports'],
    share: 0.05,
  },
];

function category(type: string, kind: Kind, position: number) {
  const { title, icon, picture, colour, desc, share } = kind;
  return {
    id: `${type}-${title}`.toLowerCase().replace(/\W+/g, '-'),
    title,
    type,
    icon,
    colour,
    desc,
    image: picture,
    showcaseImage: picture,
    priority: 100 - position,
    isHidden: false,
    pinToDiscover: position < 3,
    discoverTitle: title,
    zelkEditTitle: `The ${title} Edit`,
    citiesAvailable: cities.map((city) => city.title),
    categoryCityCount: countsByCity(share),
    subCategories: kind.subCategories.map((subTitle) => ({
      title: subTitle,
      image: picture,
      showcaseImage: picture,
      colour,
      desc: '',
      zelkEditTitle: subTitle,
      citiesAvailable: cities.map((city) => city.title),
      categoryCityCount: countsByCity(share / kind.subCategories.length),
    })),
    createdAt: created,
    updatedAt: created,
  };
}

function countsByCity(share: number): string {
  const counts = cities.map(({ title, venueCount, areas }) => [
    title,
    {
      count: Math.round(venueCount * share),
      areas: Object.fromEntries(
        areas.map((area) => [area.title, { count: Math.round((venueCount * share) / areas.length) }]),
      ),
    },
  ]);
  return JSON.stringify(Object.fromEntries(counts));
}

export const records = {
  Categories: [
    ...venueCategories.map((kind, position) => category('ENTITY', kind, position)),
    ...eventCategories.map((kind, position) => category('EVENT', kind, position)),
  ],
};
