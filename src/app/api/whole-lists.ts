import { isNotNull } from 'app/core/is-not-null';

/**
 * An answer whose lists can be gone through: none has gaps, and a list in a record is empty where the backend has none.
 * So a broken record takes no others along. The list that was asked for stays as it is: without it, there is no answer.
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
