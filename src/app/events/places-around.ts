import { dayjs } from 'app/core/utils/helpers/dates';
import { weekdays } from 'app/core/utils/helpers/weekday';
import type { PlaceSearchInputs } from 'app/search/places/place-search.model';
import { relatedHours } from 'app/venue/nearby/related-hours';
import type { AnyEvent } from './any-event';
import { eventDate } from './dates/event-date';

/** Which venues go with an event; null when it has no such time or no place. */
export function placesAround(event: AnyEvent, kind: 'BEFORE' | 'AFTER'): PlaceSearchInputs | null {
  const date = eventDate(event);
  const moment = kind === 'BEFORE' ? date?.start : date?.end;
  const { entity } = event;
  const location = event.location ?? entity?.location;
  const city = event.city ?? entity?.city;
  if (!moment || !(location || city)) return null;

  const hour = moment.getHours();
  const hours = relatedHours(kind, kind === 'BEFORE' ? { open: hour } : { close: hour }, hour)!;
  // A venue's hours after midnight belong to the evening before.
  const day =
    weekdays[
      dayjs(moment)
        .subtract(kind === 'BEFORE' ? 5 : 8, 'hour')
        .day()
    ];
  const area = entity?.area === 'na' ? null : entity?.area;
  return {
    dayFilter: { day, ...hours },
    location,
    area: location ? null : area,
    city: location ? null : city,
    km: 3,
  };
}
