import type { Location } from 'app/api/models/location';
import { translate } from 'app/core/language/texts';
import { haversineDistance } from 'app/core/utils/helpers/geometry';

/** "12 mins walk" for what is near, else whole kilometres; nothing for the same place or an unknown one. */
export function distanceText(from: Location, to: Location | null | undefined): string | null {
  if (!to) return null;
  const km = haversineDistance(from, to);
  if (!km) return null;
  return km <= 1.5
    ? translate('PLACES.minutesWalk', { minutes: Math.round(12 * km) })
    : `${km} ${translate('COMMON.km-away')}`;
}
