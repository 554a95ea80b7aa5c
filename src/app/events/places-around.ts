import type { AnyEvent } from 'app/api/models/any-event';
import { wallClock } from 'app/core/utils/helpers/place-clock';
import { weekdays } from 'app/core/utils/helpers/weekday';
import type { PlaceSearchInputs } from 'app/search/places/place-search.model';
import { type When, whenIs } from 'app/shared/event-dates/when-is';
import { relatedHours } from 'app/venue/nearby/related-hours';

type Kind = 'BEFORE' | 'AFTER';

/** The search filter for venues to visit before or after an event. Null if the event's time or place is unknown. */
export function placesAround(event: AnyEvent, kind: Kind, when = whenIs(event)): PlaceSearchInputs | null {
  const clock = clockOf(when, kind);
  const { entity } = event;
  const location = event.location ?? entity?.location;
  const city = event.city ?? entity?.city;
  if (!clock || !(location || city)) return null;

  const hour = clock.hour();
  const hours = relatedHours(kind, kind === 'BEFORE' ? { open: hour } : { close: hour }, hour)!;
  const area = entity?.area === 'na' ? null : entity?.area;
  return {
    dayFilter: { day: weekdays[dayAround(when, kind)!], ...hours },
    location,
    area: location ? null : area,
    city: location ? null : city,
    km: 3,
  };
}

/**
 * The weekday whose opening hours apply to a visit before or after the event; 0 is Sunday. The hours after midnight
 * belong to the evening before.
 */
export function dayAround(when: When | null, kind: Kind): number | null {
  const hours = kind === 'BEFORE' ? 5 : 8;
  return clockOf(when, kind)?.subtract(hours, 'hour').day() ?? null;
}

/** The event's start for "BEFORE", or its end for "AFTER", in the event's time zone. Null if that time is unknown. */
function clockOf(when: When | null, kind: Kind) {
  const moment = kind === 'BEFORE' ? when?.start : when?.end;
  return moment ? wallClock(when!.place, moment) : null;
}
