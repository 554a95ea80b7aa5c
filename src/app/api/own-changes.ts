/** For how many milliseconds after a change the backend may still return the old record. */
const longestLag = 10_000;

/**
 * Applies the user's latest changes to data from the backend, which may not include them yet. Usage: call `withOwn =
 * changes.latest()` before the request, and `withOwn(answer)` with its response.
 */
export class OwnChanges<T> {
  private changes: { change: (read: T) => T; savedAt: number }[] = [];

  add(change: (read: T) => T): void {
    this.changes.push({ change, savedAt: Date.now() });
  }

  latest(): (read: T) => T {
    const latest = this.changes.filter(({ savedAt }) => Date.now() - savedAt < longestLag);
    this.changes = latest;
    return (read) => latest.reduce((result, { change }) => change(result), read);
  }
}

/**
 * Applies the user's change to `read`, a record from the backend that may not include it yet. Only the difference
 * between `before` and `after` is applied, so that other users' changes in `read` aren't lost.
 */
export function withOwnFields<T extends object>(read: T, before: T, after: Partial<T>): T {
  const result = { ...read };
  for (const field in after) {
    if (field in read) result[field] = withOwnValue(read[field], before[field], after[field]!);
  }
  return result;
}

/** Like `withOwnFields`, for a list of records. Records that the user has added come first. */
export function withOwnRecords<T extends { id?: string }>(read: T[], before: T[], after: T[]): T[] {
  const known = new Set([...read, ...before].map(({ id }) => id));
  const added = after.filter(({ id }) => !known.has(id));
  const others = read.flatMap((record) => {
    const [old, own] = [before, after].map((records) => records.find(({ id }) => id === record.id));
    if (!old || old === own) return record;
    return own ? withOwnFields(record, old, own) : [];
  });
  return [...added, ...others];
}

function withOwnValue<T>(read: T, before: T, after: T): T {
  if (isSame(read, before)) return after;
  // `read` includes the user's change already, or another user's newer change: keep it, but merge lists and objects.
  if (isRecords(read) && isRecords(before) && isRecords(after)) return withOwnRecords(read, before, after) as T;
  return isFields(read) && isFields(before) && isFields(after) ? withOwnFields(read, before, after) : read;
}

const isRecords = (value: unknown): value is { id: string }[] =>
  Array.isArray(value) && value.every((item: { id?: string } | null) => item?.id);
const isFields = (value: unknown): value is object => !!value && typeof value === 'object' && !Array.isArray(value);
/**
 * Whether two values are equal. Undefined equals null, since the backend returns null for a field without a value.
 */
const isSame = (one: unknown, other: unknown) => JSON.stringify(one ?? null) === JSON.stringify(other ?? null);
