import { isNotNull } from 'app/core/is-not-null';

/**
 * Removes null items from all lists in a response. If the `items` of a list inside a record are null, they become an
 * empty array, so that one broken record doesn't break the others. The `items` of the requested list itself stay
 * null: that is a failure, not an empty list.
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
