import { Subject } from 'rxjs';

/** Names what has just been written or removed. */
export const pageStorageChange$ = new Subject<string>();

/** What the browser refuses to keep, since its storage is full or blocked: it lasts as long as the page. */
const kept = new Map<string, string>();

/** The browser's storage for pages, which never fails. */
export const pageStorage = {
  getItem: (key: string) => kept.get(key) ?? attempt(() => localStorage.getItem(key)) ?? null,
  setItem(key: string, value: string): void {
    kept.set(key, value);
    attempt(() => {
      localStorage.setItem(key, value);
      kept.delete(key);
    });
    pageStorageChange$.next(key);
  },
  removeItem(key: string): void {
    kept.delete(key);
    attempt(() => localStorage.removeItem(key));
    pageStorageChange$.next(key);
  },
  keys: () => [...kept.keys(), ...(attempt(() => Object.keys(localStorage)) ?? [])],
};

function attempt<T>(use: () => T): T | undefined {
  try {
    return use();
  } catch {
    return undefined;
  }
}
