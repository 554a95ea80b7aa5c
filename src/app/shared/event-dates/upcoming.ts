import { type ErrorType, isFailure } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Event } from 'app/api/models/event';
import type { PagedList } from 'app/api/models/paged-list';
import { dayjs } from 'app/core/utils/helpers/dates';
import { isGone, whenIs } from './when-is';

type Answer<T> = PagedList<T> | ErrorType | null;

/**
 * The earliest start of events to request, in milliseconds since 1970. The backend filters events by start, and an
 * event that began up to a month ago may still be running. The value stays the same all day, so that all pages of a
 * list use the same filter.
 */
export const aMonthAgo = () => dayjs().startOf('day').subtract(1, 'month').valueOf();

/**
 * Whether a single event has ended. False for an event without a valid date, and for every repeating event, since
 * further occurrences may be added.
 */
export function isOver(event: AnyEvent): boolean {
  const when = whenIs(event);
  return !!when && isGone(when);
}

/** Returns only the events that haven't ended. */
export const upcoming = <T extends Event>(events: T[] = []): T[] => events.filter((event) => !isOver(event));

/**
 * Returns the page without events that have ended. If no events are left, loads further pages until there are some.
 */
export async function upcomingPage<T extends Event>(
  answer: Answer<T>,
  next: (nextToken: string) => Promise<Answer<T>>,
): Promise<Answer<T>> {
  if (isFailure(answer) || !answer) return answer;
  const items = upcoming(answer.items);
  if (items.length || !answer.nextToken) return { ...answer, items };
  return upcomingPage(await next(answer.nextToken), next);
}

/** Returns a venue or promoter with a page of its events: the first page with an event that hasn't ended. */
export async function withUpcoming<Owner extends { events?: PagedList<Event> | null }>(
  owner: Owner,
  next: (nextToken: string) => Promise<Owner | null | ErrorType>,
): Promise<Owner> {
  const eventsOf = (answer: Owner | null | ErrorType) => (isFailure(answer) ? answer : (answer?.events ?? null));
  const events = await upcomingPage(eventsOf(owner), async (nextToken) => eventsOf(await next(nextToken)));
  return isFailure(events) || !events ? owner : { ...owner, events };
}
