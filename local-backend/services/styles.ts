/*
 * Answers the map's requests for a style and for the shapes that the style draws. A style reply
 * contains the address of the land data, which the map then loads in a second request. That data
 * is one GeoJSON collection, assembled from the landscape outlines, the generated streets and the
 * demo cities. Its features carry a `kind` that tells them apart.
 */
import { json, notFound, type Door } from '../http.ts';
import { hills, type Point, rivers, seas, smooth } from '../map/landscape.ts';
import { streetsOf } from '../map/streets.ts';
import { mapStyle, type Look } from '../map/style.ts';
import { cities } from '../subjects/cities/demo-places.ts';

/** Serves the map's light and dark styles, and the map data of the demo cities at `/styles/land`. */
export const openDoor = (): Door => {
  // Filled by the first request for the land data and reused as text afterwards, so later changes
  // to the demo places don't show until a new door is opened.
  let land: string | undefined;
  return ({ path, headers }) => {
    if (path === '/styles/land') {
      land ??= JSON.stringify({ type: 'FeatureCollection', features: features() });
      return { headers: { 'content-type': 'application/json' }, body: land };
    }
    // `/styles/v1/mapbox/dark-v10` gives `dark`. Other paths leave `look` undefined and end in
    // `notFound`.
    const [, look] = /^\/styles\/v1\/mapbox\/(light|dark)-v10$/.exec(path) ?? [];
    // The address is built from the request's own host, so that a phone or another machine loads
    // the land data from where it got the style.
    return look ? json(mapStyle(look as Look, `http://${headers.host}/styles/land`)) : notFound;
  };
};

function features(): object[] {
  // A GeoJSON polygon is a list of rings, and a ring must end at the point where it starts. That
  // is why the first point is repeated and the result is wrapped in one more array.
  const closed = (outline: Point[]) => {
    const shore = smooth(outline, true);
    return [[...shore, shore[0]]];
  };
  return [
    ...Object.values(seas).map((sea) => feature('sea', 'Polygon', closed(sea))),
    ...Object.values(hills).flatMap((all) => all.map((hill) => feature('hill', 'Polygon', closed(hill)))),
    ...Object.values(rivers).map((river) => feature('river', 'LineString', smooth(river, false))),
    ...cities.flatMap((city) => [
      ...streetsOf(city).map(({ line, rank, name }) => feature('street', 'LineString', line, { rank, title: name })),
      ...city.areas.map((area) => feature('quarter', 'Point', point(area), { title: area.title })),
      feature('city', 'Point', point(city), { title: city.title }),
    ]),
  ];
}

/**
 * `properties` is spread after `kind`, so it must not contain a `kind` of its own.
 */
function feature(kind: string, type: string, coordinates: unknown, properties: object = {}): object {
  return { type: 'Feature', geometry: { type, coordinates }, properties: { kind, ...properties } };
}

/**
 * GeoJSON puts longitude before latitude. Swapping them would move the cities elsewhere on the
 * map.
 */
const point = ({ location }: { location: { lat: number; lon: number } }) => [location.lon, location.lat];
