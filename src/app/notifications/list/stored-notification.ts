import type { PushExtra } from '../push/push-payload';

/** A push that has come, as the list of notifications keeps it. No two of one sender have the same `body`. */
export interface StoredNotification {
  title: string;
  body: string;
  /** The page it opens. */
  route?: string[];
  queryParams?: PushExtra;
  /** An ISO time. */
  received?: string;
  read: boolean;
}
