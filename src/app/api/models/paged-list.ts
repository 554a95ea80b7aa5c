import type { ErrorType } from '../error-type';

/** One page of records; `nextToken` is null on the last page. */
export interface PagedList<T> {
  items: T[];
  nextToken: string | null;
  /** The number of all matches; only the model searches tell it. */
  total?: number;
  /** Set on the empty list that stands for a failed load, and on a page of which a part couldn't be loaded. */
  error?: ErrorType;
  /** Why a list that has been known for longer couldn't be read anew. */
  outOfDate?: ErrorType;
}
