import type { Params } from '@angular/router';
import type { City, CityArea } from 'app/api/models/city';
import type { Location } from 'app/api/models/location';
import { findMindPointOfLocations } from 'app/core/utils/helpers/geometry';
import { isArea } from 'app/location/city.model';
import type { BetweenFriendsResult } from './between-friends-search.modal';

/** The query with which the places tab searches halfway between the friends; null when nobody has named a place. */
export function friendsSearchParams(result: BetweenFriendsResult | undefined): Params | null {
  const places = result?.locations?.filter(isOnMap) ?? [];
  if (!places.length) return null;
  const { userLocation, category } = result!;
  const [first] = places;
  return {
    ...findMindPointOfLocations([...places, ...(userLocation ? [{ location: userLocation }] : [])]),
    midpointsearch: true,
    ...(category && { category }),
    ...(!isArea(first) && { city: first.title }),
  };
}

function isOnMap<Place extends City | CityArea>(place: Place): place is Place & { location: Location } {
  return !!place.location;
}
