import type { Params } from '@angular/router';
import type { City, CityArea } from 'app/api/models/city';
import type { Location } from 'app/api/models/location';
import { findMindPointOfLocations } from 'app/core/utils/helpers/geometry';
import { isArea } from 'app/location/city.model';
import type { BetweenFriendsResult } from './between-friends-search.modal';

/**
 * The query parameters with which the places tab searches at the midpoint between the friends. Null if none of the
 * chosen places has a known position.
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
