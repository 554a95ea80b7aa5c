import type { Location } from 'app/api/models/location';
import { distanceBetweenCoords } from 'app/core/utils/helpers/geometry';
import { type ActiveCity, isArea, isAroundMe, isWebPlace } from './city.model';

/** In kilometres. A user who has moved further has other venues nearby. */
const aroundInKm = 0.5;

/** Whether both are the same city, the same area of one city, or points close to each other. */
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
