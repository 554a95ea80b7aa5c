import { pageStorage } from 'app/core/device/page-storage';

const dayInMs = 24 * 60 * 60 * 1000;
const prefix = 'unsent ';
const keyOf = (userId: string, subject: string) => `${prefix}${userId} ${subject}`;

/**
 * Saves on the device what a user has entered but not sent yet. `subject` identifies the input, such as 'feedback'.
 * The input is saved immediately, so that nothing is lost if the phone ends the app.
 */
export function saveUnsent(userId: string, subject: string, content: unknown): void {
  pageStorage.setItem(keyOf(userId, subject), JSON.stringify({ content, savedAt: Date.now() }));
}

export function removeUnsent(userId: string, subject: string): void {
  pageStorage.removeItem(keyOf(userId, subject));
}

/**
 * Returns the saved input. Undefined if there is no entry, or if the entry is damaged or older than `days` (by
 * default, a week).
 */
export function readUnsent(userId: string, subject: string, days?: number): unknown {
  return read(keyOf(userId, subject), days);
}

/** Deletes all unsent entries on the device, except this user's entries of the last week. */
export function tidyUnsent(userId: string): void {
  for (const key of pageStorage.keys()) {
    const isKept = key.startsWith(keyOf(userId, '')) && read(key) !== undefined;
    if (key.startsWith(prefix) && !isKept) pageStorage.removeItem(key);
  }
}

function read(key: string, days = 7): unknown {
  try {
    const { content, savedAt } = JSON.parse(pageStorage.getItem(key)!);
    return Date.now() - savedAt < days * dayInMs ? content : undefined;
  } catch {
    return undefined;
  }
}
