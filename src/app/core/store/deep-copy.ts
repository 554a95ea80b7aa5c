/** Returns a deep copy. Boxed values, such as `new String('a')`, become plain ones. */
export function deepCopy<T>(value: T): T {
  if (!value || typeof value !== 'object') return value;
  if (value instanceof Date) return new Date(value) as T;
  if (value instanceof Node) return value.cloneNode(true) as T;
  if (value instanceof Number || value instanceof String || value instanceof Boolean) return value.valueOf() as T;
  if (Array.isArray(value)) return value.map(deepCopy) as T;
  return Object.fromEntries(Object.entries(value).map(([key, field]) => [key, deepCopy(field)])) as T;
}
