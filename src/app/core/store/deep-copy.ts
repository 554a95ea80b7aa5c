/** A copy of plain data; dates keep their instant. */
export function deepCopy<T>(value: T): T {
  if (!value || typeof value !== 'object') return value;
  if (value instanceof Date) return new Date(value) as T;
  if (Array.isArray(value)) return value.map(deepCopy) as T;
  return Object.fromEntries(Object.entries(value).map(([key, field]) => [key, deepCopy(field)])) as T;
}
