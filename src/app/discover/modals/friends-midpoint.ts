import type { Params } from '@angular/router';
import type { City, CityArea } from 'app/api/models/city';
import type { Location } from 'app/api/models/location';
import { findMindPointOfLocations } from 'app/core/utils/helpers/geometry';
import { isArea } from 'app/location/city.model';
import type { BetweenFriendsResult } from './between-friends-search.modal';

/**
 * The places tab's query for a search at the midpoint between the friends. Null if none of their places has a
 * position.
 */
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
