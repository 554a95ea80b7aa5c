import { Subject } from 'rxjs';

/** Emits the key of each entry that is written to `pageStorage` or removed from it. */
export const pageStorageChange$ = new Subject<string>();

/**
 * Entries that the browser couldn't store, since its storage is full or blocked. They last until the page is closed.
 */
const kept = new Map<string, string>();

/** Like the browser's `localStorage`, but never throws. */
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
