type Fields = Record<string, unknown>;

/** An example of what a value must contain at least: some fields of a record, or a list with one example item. */
export type Sample<T> = T extends object ? { [Field in keyof T]?: Sample<T[Field]> } : T;

/**
 * Checks that a value and its fields have the same types as in the sample. Fields that the sample lacks may have any
 * type. Returns the value, or undefined if a type differs. From a list, removes only the items that don't match.
 */
export function wellFormed(sample: unknown, value: unknown): unknown {
  if (Array.isArray(sample)) {
    if (!Array.isArray(value)) return undefined;
    return value.map((item) => wellFormed(sample[0], item)).filter((item) => item !== undefined);
  }
  if (!isRecord(sample)) return typeof value === typeof sample ? value : undefined;
  if (!isRecord(value)) return undefined;
  const parts = Object.entries(sample).map(([name, part]) => [name, wellFormed(part, value[name])]);
  return parts.every(([, part]) => part !== undefined) ? { ...value, ...Object.fromEntries(parts) } : undefined;
}

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
