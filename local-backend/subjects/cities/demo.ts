interface Location {
  lat: number;
  lon: number;
}

interface City {
  description: string;
  location: Location;
  images: string[];
  config: { events: boolean; places: boolean; zodavur: boolean };
  isZelkfluencerCity: boolean;
  venueCount: number;
  areas: { title: string; parentArea?: string; location: Location }[];
}

const created = '2023-02-01T08:00:00.000Z';

function area(title: string, lat: number, lon: number, parentArea?: string) {
  return { title, parentArea, location: { lat, lon } };
}

function southAfrican(id: string, title: string, city: City) {
  return {
    id,
    title,
    city: title,
    country: 'South Africa',
    continent: 'Africa',
    currency: 'ZAR',
    timezoneOffset: 2,
    status: 'ACTIVE',
    createdAt: created,
    updatedAt: created,
    ...city,
  };
}

export const cities = [
  southAfrican('cape-town', 'Cape Town', {
    description: 'Sundowners under the mountain, long tables, late kitchens and the sea at the end of every street.',
    location: { lat: -33.9249, lon: 18.4241 },
    images: ['mountain cape town.jpg'],
    config: { events: true, places: true, zodavur: true },
    isZelkfluencerCity: true,
    venueCount: 260,
    areas: [
      area('City Bowl', -33.9258, 18.4156),
      area('Gardens', -33.9321, 18.4125, 'City Bowl'),
      area('Kloof Street', -33.9287, 18.4113, 'City Bowl'),
      area('Bree Street', -33.9211, 18.4187, 'City Bowl'),
      area('Atlantic Seaboard', -33.9208, 18.3843),
      area('Sea Point', -33.9155, 18.3876, 'Atlantic Seaboard'),
      area('Green Point', -33.9069, 18.4087, 'Atlantic Seaboard'),
      area('Camps Bay', -33.9506, 18.3776, 'Atlantic Seaboard'),
      area('Woodstock', -33.9272, 18.4461),
      area('Constantia', -34.0286, 18.4249),
    ],
  }),
  southAfrican('johannesburg', 'Johannesburg', {
    description: 'Rooftops, jazz cellars and food markets: a city that comes alive when the lights go on.',
    location: { lat: -26.2041, lon: 28.0473 },
    images: ['skyline johannesburg.jpg'],
    config: { events: true, places: true, zodavur: true },
    isZelkfluencerCity: true,
    venueCount: 150,
    areas: [
      area('Rosebank', -26.1457, 28.0416),
      area('Sandton', -26.1076, 28.0567),
      area('Maboneng', -26.2043, 28.0594),
      area('Melville', -26.1763, 28.0089),
    ],
  }),
  southAfrican('stellenbosch', 'Stellenbosch', {
    description: 'Oak-lined streets, cellar doors and lunches that last until the sun is behind the vines.',
    location: { lat: -33.9321, lon: 18.8602 },
    images: ['vineyard stellenbosch.jpg'],
    config: { events: false, places: true, zodavur: false },
    isZelkfluencerCity: false,
    venueCount: 50,
    areas: [],
  }),
  southAfrican('durban', 'Durban', {
    description: 'Opening soon.',
    location: { lat: -29.8587, lon: 31.0218 },
    images: ['beach durban.jpg'],
    config: { events: true, places: true, zodavur: false },
    isZelkfluencerCity: false,
    venueCount: 0,
    areas: [],
  }),
];

export const records = { City: cities };
