import type { Location } from 'app/api/models/location';
import { distanceBetweenCoords } from 'app/core/utils/helpers/geometry';
import { type ActiveCity, isArea, isAroundMe, isWebPlace } from './city.model';

/** In kilometres. Points further apart than this count as different places, because different venues are near them. */
const aroundInKm = 0.5;

/** Whether two places are the same city, the same area of a city, or points close to each other. */
export function isSamePlace(one: ActiveCity | null, other: ActiveCity | null): boolean {
  if (one?.title !== other?.title || parentOf(one) !== parentOf(other) || isWebPlace(one) !== isWebPlace(other)) {
    return false;
  }
  const isPoint = isAroundMe(one) || isWebPlace(one);
  return !isPoint || isNear(one.location, other?.location);
}

function parentOf(city: ActiveCity | null): string | undefined {
  return isArea(city) ? city.parentCity : undefined;
}

function isNear(one: Location | null | undefined, other: Location | null | undefined): boolean {
  return !!one && !!other && distanceBetweenCoords(one.lat, one.lon, other.lat, other.lon, 'K') <= aroundInKm;
}
