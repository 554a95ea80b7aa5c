import { type ErrorType, isFailure } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Event } from 'app/api/models/event';
import type { PagedList } from 'app/api/models/paged-list';
import { dayjs } from 'app/core/utils/helpers/dates';
import { isGone, whenIs } from './when-is';

type Answer<T> = PagedList<T> | ErrorType | null;

/**
 * The backend finds events by when they begin, and what began a month ago may still be on. The moment stays the same
 * all day, so that each page continues the one before.
 */
export const aMonthAgo = () => dayjs().startOf('day').subtract(1, 'month').valueOf();

/** Whether an event has ended for good. One without a date may still come. */
export function isOver(event: AnyEvent): boolean {
  const when = whenIs(event);
  return !!when && isGone(when);
}

/** Leaves out what is over. */
export const upcoming = <T extends Event>(events: T[] = []): T[] => events.filter((event) => !isOver(event));

/** The page without what is over or, when that leaves nothing, the next one that has something. */
export async function upcomingPage<T extends Event>(
  answer: Answer<T>,
  next: (nextToken: string) => Promise<Answer<T>>,
): Promise<Answer<T>> {
  if (isFailure(answer) || !answer) return answer;
  const items = upcoming(answer.items);
  if (items.length || !answer.nextToken) return { ...answer, items };
  return upcomingPage(await next(answer.nextToken), next);
}

/** A venue or a promoter with the first page of its events on which something is to come. */
export async function withUpcoming<Owner extends { events?: PagedList<Event> | null }>(
  owner: Owner,
  next: (nextToken: string) => Promise<Owner | null | ErrorType>,
): Promise<Owner> {
  const eventsOf = (answer: Owner | null | ErrorType) => (isFailure(answer) ? answer : (answer?.events ?? null));
  const events = await upcomingPage(eventsOf(owner), async (nextToken) => eventsOf(await next(nextToken)));
  return isFailure(events) || !events ? owner : { ...owner, events };
}
