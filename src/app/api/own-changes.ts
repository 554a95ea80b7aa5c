/** So much older than the last write can a read be, in ms. */
const longestLag = 10_000;

/**
 * What the user has just saved, to be laid over what is read, which may not know of it yet: `withOwn = changes.latest()`
 * before the read, and `withOwn(answer)` after it.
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
 * A record as it was read, with what the user has changed. What doesn't stand as it did before has been changed by
 * somebody else since, or holds the user's change already. Fields that the answer doesn't hold are left out.
 */
export function withOwnFields<T extends object>(read: T, before: T, after: Partial<T>): T {
  const result = { ...read };
  for (const field in after) {
    if (field in read) result[field] = withOwnValue(read[field], before[field], after[field]!);
  }
  return result;
}

/** The same for a list of records. New ones stand first. */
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
  if (isRecords(read) && isRecords(before) && isRecords(after)) return withOwnRecords(read, before, after) as T;
  return isFields(read) && isFields(before) && isFields(after) ? withOwnFields(read, before, after) : read;
}

const isRecords = (value: unknown): value is { id: string }[] =>
  Array.isArray(value) && value.every((item: { id?: string } | null) => item?.id);
const isFields = (value: unknown): value is object => !!value && typeof value === 'object' && !Array.isArray(value);
/** What a record of the app's leaves out is read as null. */
const isSame = (one: unknown, other: unknown) => JSON.stringify(one ?? null) === JSON.stringify(other ?? null);
