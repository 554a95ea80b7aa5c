type Fields = Record<string, unknown>;

/** An example of what a value must contain at least: some fields of a record, or a list with one example item. */
export type Sample<T> = T extends object ? { [Field in keyof T]?: Sample<T[Field]> } : T;

/**
 * Returns the value if it and all fields that the sample names have the same types as in the sample. Otherwise returns
 * undefined. In a list, only the items that don't match are removed.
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
