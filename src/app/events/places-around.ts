import type { AnyEvent } from 'app/api/models/any-event';
import { dayjs } from 'app/core/utils/helpers/dates';
import { weekdays } from 'app/core/utils/helpers/weekday';
import type { PlaceSearchInputs } from 'app/search/places/place-search.model';
import { whenIs } from 'app/shared/event-dates/when-is';
import { relatedHours } from 'app/venue/nearby/related-hours';

type Kind = 'BEFORE' | 'AFTER';

/** The search for venues before or after an event; null when its time or its place isn't known. */
export function placesAround(event: AnyEvent, kind: Kind): PlaceSearchInputs | null {
  const moment = momentOf(event, kind);
  const { entity } = event;
  const location = event.location ?? entity?.location;
  const city = event.city ?? entity?.city;
  if (!moment || !(location || city)) return null;

  const hour = moment.getHours();
  const hours = relatedHours(kind, kind === 'BEFORE' ? { open: hour } : { close: hour }, hour)!;
  const area = entity?.area === 'na' ? null : entity?.area;
  return {
    dayFilter: { day: weekdays[dayAround(event, kind)!], ...hours },
    location,
    area: location ? null : area,
    city: location ? null : city,
    km: 3,
  };
}

/** The day on which the venues open or close, 0 is Sunday: hours after midnight belong to the evening before. */
export function dayAround(event: AnyEvent, kind: Kind): number | null {
  const moment = momentOf(event, kind);
  const hours = kind === 'BEFORE' ? 5 : 8;
  return moment ? dayjs(moment).subtract(hours, 'hour').day() : null;
}

function momentOf(event: AnyEvent, kind: Kind): Date | null | undefined {
  const when = whenIs(event);
  return kind === 'BEFORE' ? when?.start : when?.end;
}
