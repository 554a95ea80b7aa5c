import { type Signal, linkedSignal } from '@angular/core';

/** The source's value; as long as a condition holds, the value from before it. */
export function keptWhile<T>(condition: Signal<boolean>, source: Signal<T>): Signal<T> {
  return linkedSignal<{ keep: boolean; value: T }, T>({
    source: () => ({ keep: condition(), value: source() }),
    computation: ({ keep, value }, previous) => (keep && previous ? previous.value : value),
  });
}

/**
 * What was answered since `before`, kind by kind; while answers are awaited, down to the first that is missing: one that
 * comes late must not push down what somebody is reading.
 */
export function answeredSince<T extends object>(before: T, latest: T, isWaiting: boolean): Partial<T> {
  const kinds = Object.entries(latest);
  const isMissing = ([kind, results]: [string, unknown]) => results === before[kind as keyof T];
  const end = isWaiting && kinds.some(isMissing) ? kinds.findIndex(isMissing) : kinds.length;
  return Object.fromEntries(kinds.slice(0, end).filter((kind) => !isMissing(kind))) as Partial<T>;
}
