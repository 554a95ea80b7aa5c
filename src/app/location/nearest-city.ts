import type { City } from 'app/api/models/city';
import type { Location } from 'app/api/models/location';
import { haversineDistance } from 'app/core/utils/helpers/geometry';
import { type ActiveCity, type MainCity, cityToSearchIn, isAroundMe, isWebPlace } from './city.model';

export interface NearestCity {
  city: City;
  /** In whole kilometres, rounded up. */
  distance: number;
}

const AROUND_ME_RADIUS_KM = 30;

/** The city nearest to the point. Of several at the same distance, the first is returned. */
export function findNearest(cities: City[], point: Location): NearestCity | undefined {
  return cities
    .filter(({ location }) => location)
    .map((city) => ({ city, distance: haversineDistance(city.location!, point) }))
    .sort((a, b) => a.distance - b.distance)[0];
}

/**
 * The title of the city that `city` belongs to. For an area, this is the city around it; for "around me" and for places
 * from the external map service, the nearest city.
 */
export function wholeCity(city: ActiveCity | null, cities: City[] = []): string | null | undefined {
  if (isAroundMe(city)) return city.nearestCity;
  if (isWebPlace(city)) return findNearest(cities, city.location)?.city.title;
  return cityToSearchIn(city);
}

/** Returns "around me" if the user is less than 30 km away from the nearest city, otherwise that city. */
export function cityAt({ lat, lon }: Location, { city, distance }: NearestCity): MainCity {
  if (distance >= AROUND_ME_RADIUS_KM) return city;
  return {
    title: 'around me',
    id: 'around_me',
    location: { lat, lon },
    nearestCity: city.title ?? undefined,
    nearestCityDistance: distance,
  };
}
