/**
 * Rejects undefined as well as null; 0, false and '' pass.
 */
export function isNotNull<T>(value: T): value is NonNullable<T> {
  return value !== null && value !== undefined;
}
