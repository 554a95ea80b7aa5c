/*
 * Checks how a place turns into a location, a line of address text and links for map and ride
 * apps. The tests call plain functions, and create the pipe with `new`, so they need no Angular
 * injector. Ride links are parsed before they are compared, while map links are compared as exact
 * text, in the order in which the apps are listed.
 */
import type { Destination } from './destination';
import { whereIs } from './destination';
import { directionLinks } from './direction-links';
import { FormatAddressPipe } from './format-address.pipe';
import { getGettUrl, getLyftUrl, getUberUrl } from './ride-links';

/**
 * Latitude and longitude differ in value and sign, so a link that swaps them fails the tests.
 */
const here = { lat: -33.5, lon: 18.25 };
const there = { lat: 51.5, lon: -0.1 };
/**
 * `addressLine2` and `province` are filled in to prove that the pipe leaves them out even of the
 * whole address.
 */
const address = {
  streetNameNumber: '12 Bree Street',
  addressLine1: 'Gardens',
  addressLine2: 'Floor 2',
  city: 'Cape Town',
  province: 'Western Cape',
  country: 'South Africa',
  postcode: '8001',
};

it('directionLinks builds the link that each map app expects', () => {
  expect(directionLinks(here).map(({ resultLink }) => resultLink)).toEqual([
    'https://www.google.com/maps/dir/?api=1&destination=-33.5,18.25&travelmode=driving',
    'https://www.waze.com/ul?ll=-33.5,18.25&navigate=yes&zoom=17',
    'http://maps.apple.com/?daddr=-33.5,18.25',
    'https://citymapper.com/directions?endcoord=-33.5,18.25',
  ]);
});

it('ride links contain the full name of the place, special characters included', () => {
  const name = 'Bar & Grill #1?';
  // Decodes the link as its receiver would. If the name weren't encoded, its `&` would end the
  // nickname after "Bar " and its `#` would start the fragment.
  const query = (link: string) => Object.fromEntries(new URL(link).searchParams);

  // The start must already contain a `?`, because `getUberUrl` appends its parameters with `&`.
  expect(query(getUberUrl('uber://?action=setPickup', here, name))).toEqual({
    action: 'setPickup',
    pickup: 'my_location',
    'dropoff[latitude]': '-33.5',
    'dropoff[longitude]': '18.25',
    'dropoff[nickname]': `Zelk Ride - ${name}`,
  });
  expect(query(getGettUrl(here, name))).toEqual({
    pickup: 'my_location',
    dropoff_latitude: '-33.5',
    dropoff_longitude: '18.25',
    dropoff_poi_name: `Zelk Ride - ${name}`,
  });
  // Compares only some parameters, since the link also contains a partner id that depends on the
  // environment.
  expect(query(getLyftUrl(there, here))).toMatchObject({
    'pickup[latitude]': '51.5',
    'destination[longitude]': '18.25',
  });
});

// Empty and null parts must vanish together with their separator: a city with an empty
// `addressLine1` gives "Cape Town", without a stray comma. An `entity` without an address falls
// back to the place's own address.
it.each<{ name: string; place: Destination; short?: boolean; text: string }>([
  { name: 'the whole address', place: { address }, text: '12 Bree Street, Gardens, Cape Town, South Africa, 8001' },
  { name: 'only the city and country if short', place: { address }, short: true, text: 'Cape Town, South Africa' },
  {
    name: 'only the parts that are known',
    place: { address: { city: 'Cape Town', addressLine1: '', country: null } },
    text: 'Cape Town',
  },
  { name: 'the address of its venue', place: { address, entity: { address: { city: 'London' } } }, text: 'London' },
  { name: 'the only known address', place: { address: { city: 'Cape Town' }, entity: {} }, text: 'Cape Town' },
  { name: 'nothing for a place without an address', place: {}, text: '' },
])('FormatAddressPipe returns $name', ({ place, short, text }) => {
  expect(new FormatAddressPipe().transform(place, short)).toBe(text);
});

it('whereIs prefers the location of the venue', () => {
  // `toBe` compares identity, so `whereIs` must return the venue's location object itself, not a
  // copy.
  expect(whereIs({ location: here, entity: { location: there } })).toBe(there);
  expect(whereIs({ location: here, entity: {} })).toBe(here);
});
