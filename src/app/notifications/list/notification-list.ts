import { translate } from 'app/core/language/texts';
import type { StoredNotification } from './stored-notification';

const longest = 20;

/**
 * Adds a notification, and removes an earlier one with the same text. Two chat messages with the same text both stay if
 * they are from different senders.
 */
export function withAdded(list: StoredNotification[], entry: StoredNotification): StoredNotification[] {
  const isEarlier = (other: StoredNotification) => other.body === entry.body && areOne(other, entry);
  return [entry, ...list.filter((other) => !isEarlier(other))].slice(0, longest);
}

export function withRead(list: StoredNotification[], entry: StoredNotification): StoredNotification[] {
  return list.map((other) => (areOne(other, entry) ? { ...other, read: true } : other));
}

/** Marks as read all notifications that open the given page. */
export function withPageRead(list: StoredNotification[], page: string[]): StoredNotification[] {
  const path = page.join('/');
  return list.map((entry) => (entry.route?.join('/') === path ? { ...entry, read: true } : entry));
}

export function withRemoved(list: StoredNotification[], entry: StoredNotification): StoredNotification[] {
  return list.filter((other) => !areOne(other, entry));
}

/** The rows that the user sees, newest first. All messages of a sender share one row. */
export function rowsOf(list: StoredNotification[], filterId?: string): StoredNotification[] {
  return list
    .filter(({ queryParams }) => !filterId || queryParams?.id === filterId)
    .sort((a, b) => timeOf(b) - timeOf(a))
    .filter((entry, index, all) => index === all.findIndex((other) => areOne(other, entry)))
    .map((entry) => (senderOf(entry) ? messagesRow(entry) : entry));
}

function messagesRow(newest: StoredNotification): StoredNotification {
  const title = newest.queryParams?.title ?? newest.title;
  return { ...newest, title, body: translate('NOTIFICATIONS.messagesFrom', { name: title }) };
}

function areOne(a: StoredNotification, b: StoredNotification): boolean {
  return senderOf(a) || senderOf(b) ? senderOf(a) === senderOf(b) : a.body === b.body;
}

const timeOf = ({ received }: StoredNotification) => new Date(received ?? 0).getTime();

const senderOf = ({ queryParams }: StoredNotification) =>
  queryParams?.type === 'MESSAGE' ? queryParams.id : undefined;
