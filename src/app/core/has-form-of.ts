type Fields = Record<string, unknown>;

/** The least that a value must hold: some fields of a record, for a list what each of its items must hold. */
export type Sample<T> = T extends object ? { [Field in keyof T]?: Sample<T[Field]> } : T;

/** Whether a value is of the sample's kind, and so is all in it that the sample names. */
export function hasFormOf(sample: unknown, value: unknown): boolean {
  if (Array.isArray(sample)) return Array.isArray(value) && value.every((item) => hasFormOf(sample[0], item));
  if (!isRecord(sample)) return typeof value === typeof sample;
  return isRecord(value) && Object.entries(sample).every(([name, field]) => hasFormOf(field, value[name]));
}

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
