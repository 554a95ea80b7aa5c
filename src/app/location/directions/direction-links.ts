/*
 * Builds web links that open directions to one point in four map services.
 */
import { mdiMapMarkerRadius, mdiWaze } from '@mdi/js';
import type { Location } from 'app/api/models/location';
import { drawnIcon } from 'app/shared/drawn-icon';

export interface DirectionLink {
  /**
   * Must be unique within the list: the directions sheet uses it as the key of its rows and
   * reports it to analytics.
   */
  name: string;
  icon: string;
  resultLink: string;
}

export function directionLinks({ lat, lon }: Location): DirectionLink[] {
  // Latitude comes first in all four links: 51.5 and -0.1 give "51.5,-0.1".
  const point = `${lat},${lon}`;
  return [
    {
      name: 'Google',
      icon: drawnIcon(mdiMapMarkerRadius),
      resultLink: `https://www.google.com/maps/dir/?api=1&destination=${point}&travelmode=driving`,
    },
    {
      name: 'Waze',
      icon: drawnIcon(mdiWaze),
      resultLink: `https://www.waze.com/ul?ll=${point}&navigate=yes&zoom=17`,
    },
    { name: 'Apple', icon: 'logo-apple', resultLink: `http://maps.apple.com/?daddr=${point}` },
    { name: 'City Mapper', icon: 'arrow-forward', resultLink: `https://citymapper.com/directions?endcoord=${point}` },
  ];
}
