import type { ErrorType } from '../error-type';

/** A page of records; `nextToken` is null on the last page. */
export interface PagedList<T> {
  items: T[];
  nextToken: string | null;
  /** The number of all matches; only some searches return it. */
  total?: number;
  /** The reason why the list, or a part of it, couldn't be loaded. */
  error?: ErrorType;
  /** The reason why a reload failed. The list is an older copy. */
  outOfDate?: ErrorType;
}
