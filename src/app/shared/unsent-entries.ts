import { pageStorage } from 'app/core/device/page-storage';

const dayInMs = 24 * 60 * 60 * 1000;
const prefix = 'unsent ';
const keyOf = (userId: string, subject: string) => `${prefix}${userId} ${subject}`;

/** What a user hasn't sent yet lies on the phone by its subject: whatever ends the app, the last letter is there. */
export function saveUnsent(userId: string, subject: string, content: unknown): void {
  pageStorage.setItem(keyOf(userId, subject), JSON.stringify({ content, savedAt: Date.now() }));
}

export function removeUnsent(userId: string, subject: string): void {
  pageStorage.removeItem(keyOf(userId, subject));
}

/** Nothing when it is older than so many days, or damaged. */
export function readUnsent(userId: string, subject: string, days?: number): unknown {
  return read(keyOf(userId, subject), days);
}

/** Leaves nothing on the phone but what this user has typed lately. */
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
