import type { Location } from 'app/api/models/location';
import { translate } from 'app/core/language/texts';
import { distanceBetweenCoords, haversineDistance } from 'app/core/utils/helpers/geometry';

/** "7 mins walk" up to 1.5 km, then "3 km away"; null if the places are the same or `to` is unknown. */
export function distanceText(from: Location, to: Location | null | undefined): string | null {
  const wholeKm = to && haversineDistance(from, to);
  if (!wholeKm) return null;
  const km = distanceBetweenCoords(from.lat, from.lon, to.lat, to.lon, 'K');
  if (km > 1.5) return `${wholeKm} ${translate('COMMON.km-away')}`;
  const minutes = Math.round(12 * km);
  return translate(minutes > 1 ? 'PLACES.minutesWalk' : 'PLACES.minutesWalkOne', { minutes });
}
