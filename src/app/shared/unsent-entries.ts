import { pageStorage } from 'app/core/device/page-storage';

const longestInMs = 7 * 24 * 60 * 60 * 1000;
const prefix = 'unsent ';
const keyOf = (userId: string, subject: string) => `${prefix}${userId} ${subject}`;

/** What a user hasn't sent yet lies on the phone by its subject: whatever ends the app, the last letter is there. */
export function saveUnsent(userId: string, subject: string, content: unknown): void {
  pageStorage.setItem(keyOf(userId, subject), JSON.stringify({ content, savedAt: Date.now() }));
}

export function removeUnsent(userId: string, subject: string): void {
  pageStorage.removeItem(keyOf(userId, subject));
}

export function readUnsent(userId: string, subject: string): unknown {
  return read(keyOf(userId, subject));
}

/** Leaves nothing on the phone but what this user has typed lately. */
export function tidyUnsent(userId: string): void {
  for (const key of pageStorage.keys()) {
    const isKept = key.startsWith(keyOf(userId, '')) && read(key) !== undefined;
    if (key.startsWith(prefix) && !isKept) pageStorage.removeItem(key);
  }
}

/** Nothing when it is too old or damaged. */
function read(key: string): unknown {
  try {
    const { content, savedAt } = JSON.parse(pageStorage.getItem(key)!);
    return Date.now() - savedAt < longestInMs ? content : undefined;
  } catch {
    return undefined;
  }
}
