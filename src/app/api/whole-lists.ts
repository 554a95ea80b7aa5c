import { isNotNull } from 'app/core/is-not-null';

/**
 * Removes null entries from all lists in a response. If a list inside a record couldn't be read, it becomes an empty
 * list. If the requested list itself couldn't be read, its `items` stay null, so that the failure can be noticed.
 */
export function withWholeLists<T>(answer: T, isInRecord = false): T {
  if (Array.isArray(answer)) return answer.filter(isNotNull).map((item) => withWholeLists(item, true)) as T;
  if (typeof answer !== 'object' || !answer) return answer;
  const parts = Object.entries(answer).map(([name, part]: [string, unknown]) => {
    const isMissing = isInRecord && name === 'items' && !part;
    return [name, isMissing ? [] : withWholeLists(part, true)];
  });
  return Object.fromEntries(parts) as T;
}
