import { type Signal, linkedSignal } from '@angular/core';

/** A signal with the value of the source. While the condition is true, it keeps the value from before. */
export function keptWhile<T>(condition: Signal<boolean>, source: Signal<T>): Signal<T> {
  return linkedSignal<{ keep: boolean; value: T }, T>({
    source: () => ({ keep: condition(), value: source() }),
    computation: ({ keep, value }, previous) => (keep && previous ? previous.value : value),
  });
}

/**
 * The kinds of results that have changed since `before`. While the search is still waiting, only those above the
 * first missing kind: a late response must not push down results that the user is reading.
 */
export function answeredSince<T extends object>(before: T, latest: T, isWaiting: boolean): Partial<T> {
  const kinds = Object.entries(latest);
  const isMissing = ([kind, results]: [string, unknown]) => results === before[kind as keyof T];
  const end = isWaiting && kinds.some(isMissing) ? kinds.findIndex(isMissing) : kinds.length;
  return Object.fromEntries(kinds.slice(0, end).filter((kind) => !isMissing(kind))) as Partial<T>;
}
