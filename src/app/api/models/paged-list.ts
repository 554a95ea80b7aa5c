import type { ErrorType } from '../error-type';

/** A list of records that loads page by page. `nextToken` requests the next page; it is null after the last one. */
export interface PagedList<T> {
  items: T[];
  nextToken: string | null;
  /** The number of search results on all pages; only some searches return it. */
  total?: number;
  /** The reason why the list, or a part of it, couldn't be loaded. */
  error?: ErrorType;
  /** The reason why the last reload failed. `items` are from an earlier load, and may be stale. */
  outOfDate?: ErrorType;
}
