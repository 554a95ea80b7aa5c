import type { PushExtra } from '../push/push-payload';

/** A received push notification, as saved on the phone. */
export interface StoredNotification {
  title: string;
  body: string;
  /** The route of the page that a tap opens. */
  route?: string[];
  queryParams?: PushExtra;
  /** When the push arrived, as an ISO time. */
  received?: string;
  read: boolean;
}
