import { type Signal, linkedSignal } from '@angular/core';

/** A signal that follows `source`, but keeps its last value while `condition` is true. */
export function keptWhile<T>(condition: Signal<boolean>, source: Signal<T>): Signal<T> {
  return linkedSignal<{ keep: boolean; value: T }, T>({
    source: () => ({ keep: condition(), value: source() }),
    computation: ({ keep, value }, previous) => (keep && previous ? previous.value : value),
  });
}

/**
 * The new results that the page can show already, by type, such as venues or events. While responses are missing, each
 * type waits for all types above it, so that late results don't push down what the user is reading.
 */
export function answeredSince<T extends object>(before: T, latest: T, isWaiting: boolean): Partial<T> {
  const kinds = Object.entries(latest);
  const isMissing = ([kind, results]: [string, unknown]) => results === before[kind as keyof T];
  const end = isWaiting && kinds.some(isMissing) ? kinds.findIndex(isMissing) : kinds.length;
  return Object.fromEntries(kinds.slice(0, end).filter((kind) => !isMissing(kind))) as Partial<T>;
}
