import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { Location } from 'app/api/models/location';
import type { PagedList } from 'app/api/models/paged-list';
import type { DayFilter, SearchPlacesInput } from 'app/api/models/search-inputs';
import type { dayjs } from 'app/core/utils/helpers/dates';
import { distanceBetweenCoords } from 'app/core/utils/helpers/geometry';
import { type Place, wallClock } from 'app/core/utils/helpers/place-clock';
import { weekdays } from 'app/core/utils/helpers/weekday';
import { openSince } from 'app/shared/hours/opening-hours';

type Answer = PagedList<Entity> | ErrorType | null | undefined;

/** A query for venues that open or close within certain hours of a weekday, with the token of the query's next page. */
interface Source {
  dayFilter: DayFilter;
  nextToken?: string | null;
}

/**
 * The `nextToken` for a list of open venues that is out of date. It starts a new search, which also finds the venues
 * that have opened since.
 */
export const openByThen = '[]';

const nightEnds = 8;
/** The share of a page that has to be filled. The map takes a page with far fewer venues for the last one. */
const nearlyFull = 0.85;

/**
 * Finds a page of the venues that are open now in the time zone of `place`. The backend can only filter by the hours at
 * which venues open or close on a day. So this function removes closed venues from the responses, and requests more
 * venues until the page is nearly full.
 */
export async function findOpenPlaces(
  input: SearchPlacesInput,
  place: Place,
  request: (input: SearchPlacesInput) => Promise<Answer>,
): Promise<Answer> {
  const now = new Date();
  const found: Entity[] = [];
  let sources = JSON.parse(input.nextToken || openByThen) as Source[];
  if (!sources.length) sources = sourcesAt(wallClock(place, now));
  const isMixed = sources.length > 1;
  do {
    const answers = await Promise.all(
      sources.map(({ dayFilter, nextToken }) =>
        request({ ...input, filter: { ...input.filter, dayFilter }, nextToken }),
      ),
    );
    for (const [i, answer] of answers.entries()) {
      if (isFailure(answer) || !answer?.items) return answer;
      const { day } = sources[i].dayFilter;
      found.push(...answer.items.filter((venue) => openSince(venue, now) === day));
      // The backend may send a `nextToken` even on the last page, so an empty page marks the end of the list, too.
      sources[i].nextToken = answer.items.length ? answer.nextToken : null;
    }
    sources = sources.filter(({ nextToken }) => !!nextToken);
  } while (sources.length && found.length < nearlyFull * (input.limit ?? 0));
  return {
    items: isMixed ? inOrder(found, input) : found,
    nextToken: sources.length ? JSON.stringify(sources) : null,
  };
}

/**
 * The first queries for open venues, chosen so that the responses contain few closed ones. Before noon, they search by
 * opening time, and later by closing time.
 */
function sourcesAt(clock: dayjs.Dayjs): Source[] {
  const hour = clock.hour();
  const today = weekdays[clock.day()];
  const yesterday = weekdays[(clock.day() + 6) % 7];
  if (hour === 23) return [{ dayFilter: { day: today, gte: 0, lte: 7, type: 'close' } }];
  if (hour >= 12) return [{ dayFilter: { day: today, gte: hour, lte: 24, type: 'close' } }];
  const opened: Source = { dayFilter: { day: today, gte: 0, lte: hour + 1, type: 'open' } };
  if (hour >= nightEnds) return [opened];
  // At night, also find venues that have been open since the previous evening.
  return [{ dayFilter: { day: yesterday, gte: hour, lte: nightEnds, type: 'close' } }, opened];
}

/** Sorts venues as the search asks. Those without a value to sort by come last. */
function inOrder(places: Entity[], { sort, filter }: SearchPlacesInput): Entity[] {
  if (!sort) return places;
  const { field, direction } = sort;
  const rank = (place: Entity) => {
    const value = field === 'location' ? distance(filter?.location, place.location) : place[field];
    return value == null ? Infinity : Number(value) * (direction === 'desc' ? -1 : 1);
  };
  return places
    .map((place) => ({ place, rank: rank(place) }))
    .sort((a, b) => a.rank - b.rank || 0)
    .map(({ place }) => place);
}

const distance = (a?: Location | null, b?: Location | null) =>
  a && b && distanceBetweenCoords(a.lat, a.lon, b.lat, b.lon);
