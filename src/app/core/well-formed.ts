type Fields = Record<string, unknown>;

/** The least that a value must hold: some fields of a record, for a list what each of its items must hold. */
export type Sample<T> = T extends object ? { [Field in keyof T]?: Sample<T[Field]> } : T;

/**
 * The value, if it is of the sample's kind, and so is all in it that the sample names; else undefined. A list only loses
 * the items that aren't.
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
