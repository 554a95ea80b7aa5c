import { type ActiveCity, isAroundMe, isWebPlace } from 'app/location/city.model';
import { type PlaceSearchInputs, kmAroundUser } from 'app/search/places/place-search.model';

type Where = Pick<PlaceSearchInputs, 'city' | 'area' | 'location' | 'km'>;

/**
 * The filters that limit a search to a city, one of its areas, a place from the external map service, or the user's
 * surroundings.
 */
export function searchIn(city: ActiveCity): Where {
  if (isAroundMe(city)) return { city: null, area: null, location: city.location, km: kmAroundUser };

  if (isWebPlace(city)) return { city: null, area: null, location: city.location, km: 1 };

  const parentCity = 'parentCity' in city ? city.parentCity : undefined;
  const areas = 'areas' in city ? city.areas : undefined;
  const centre = parentCity ? city.location : null;
  return {
    city: parentCity ?? city.title,
    area: 'parentArea' in city && city.parentArea ? city.title : null,
    location: centre,
    // A city with areas is searched as a whole, so it has no radius.
    km: areas?.length ? (centre ? 5 : null) : areas ? 10 : 2,
  };
}
