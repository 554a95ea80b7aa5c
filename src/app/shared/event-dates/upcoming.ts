import { type ErrorType, isFailure } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Event } from 'app/api/models/event';
import type { PagedList } from 'app/api/models/paged-list';
import { dayjs } from 'app/core/utils/helpers/dates';
import { isGone, whenIs } from './when-is';

type Answer<T> = PagedList<T> | ErrorType | null;

/**
 * The earliest start to search for, in ms. The backend filters events by start, and one that began up to a month ago
 * may still be on. The value stays the same all day, so that all pages of a list come from the same search.
 */
export const aMonthAgo = () => dayjs().startOf('day').subtract(1, 'month').valueOf();

/**
 * Whether a single event has ended. One without a valid date isn't over, and neither is a repeating event: it may get
 * further dates.
 */
export function isOver(event: AnyEvent): boolean {
  const when = whenIs(event);
  return !!when && isGone(when);
}

/** Returns only the events that aren't over. */
export const upcoming = <T extends Event>(events: T[] = []): T[] => events.filter((event) => !isOver(event));

/** Returns the page without events that are over. If none remain, loads further pages until some do. */
export async function upcomingPage<T extends Event>(
  answer: Answer<T>,
  next: (nextToken: string) => Promise<Answer<T>>,
): Promise<Answer<T>> {
  if (isFailure(answer) || !answer) return answer;
  const items = upcoming(answer.items);
  if (items.length || !answer.nextToken) return { ...answer, items };
  return upcomingPage(await next(answer.nextToken), next);
}

/** Returns a venue or promoter with the first page of its events that has an upcoming one. */
export async function withUpcoming<Owner extends { events?: PagedList<Event> | null }>(
  owner: Owner,
  next: (nextToken: string) => Promise<Owner | null | ErrorType>,
): Promise<Owner> {
  const eventsOf = (answer: Owner | null | ErrorType) => (isFailure(answer) ? answer : (answer?.events ?? null));
  const events = await upcomingPage(eventsOf(owner), async (nextToken) => eventsOf(await next(nextToken)));
  return isFailure(events) || !events ? owner : { ...owner, events };
}
