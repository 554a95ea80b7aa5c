import { type ErrorType, isFailure } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Event } from 'app/api/models/event';
import type { PagedList } from 'app/api/models/paged-list';
import { dayjs } from 'app/core/utils/helpers/dates';
import { isGone, whenIs } from './when-is';

type Answer<T> = PagedList<T> | ErrorType | null;

/**
 * A month ago, in milliseconds since 1970: the earliest start of events to request. The backend filters events by their
 * start, and one that began weeks ago may still be running. The value changes only once a day, so that all pages of a
 * list use the same filter.
 */
export const aMonthAgo = () => dayjs().startOf('day').subtract(1, 'month').valueOf();

/**
 * Whether an event has ended. Always false for repeating events, since further occurrences may be added, and for events
 * without a valid date.
 */
export function isOver(event: AnyEvent): boolean {
  const when = whenIs(event);
  return !!when && isGone(when);
}

/** Returns only the events that haven't ended. */
export const upcoming = <T extends Event>(events: T[] = []): T[] => events.filter((event) => !isOver(event));

/**
 * Removes events that have ended from a page of a list. If none are left, loads the next pages until one has events
 * that haven't ended.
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

/**
 * Returns a venue or promoter without its past events. If all events on a page of results have ended, loads the next
 * page.
 */
export async function withUpcoming<Owner extends { events?: PagedList<Event> | null }>(
  owner: Owner,
  next: (nextToken: string) => Promise<Owner | null | ErrorType>,
): Promise<Owner> {
  const eventsOf = (answer: Owner | null | ErrorType) => (isFailure(answer) ? answer : (answer?.events ?? null));
  const events = await upcomingPage(eventsOf(owner), async (nextToken) => eventsOf(await next(nextToken)));
  return isFailure(events) || !events ? owner : { ...owner, events };
}
