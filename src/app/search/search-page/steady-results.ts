import { type Signal, linkedSignal } from '@angular/core';

/** The source's value; as long as a condition holds, the value from before it. */
export function keptWhile<T>(condition: Signal<boolean>, source: Signal<T>): Signal<T> {
  return linkedSignal<{ keep: boolean; value: T }, T>({
    source: () => ({ keep: condition(), value: source() }),
    computation: ({ keep, value }, previous) => (keep && previous ? previous.value : value),
  });
}

/**
 * What was answered since `before`, kind by kind, down to the first kind that is still awaited: an answer that comes
 * late must not push down what somebody is reading.
 */
export function answeredSince<T extends object>(before: T, latest: T): Partial<T> {
  const kinds = Object.entries(latest);
  const awaited = kinds.findIndex(([kind, results]) => results === before[kind as keyof T]);
  return awaited < 0 ? latest : (Object.fromEntries(kinds.slice(0, awaited)) as Partial<T>);
}
