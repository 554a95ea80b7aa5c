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
 * A record as it was read, with what the user has changed. A field that doesn't stand as it did before has been changed
 * by somebody else since, or holds the user's change already.
 */
export function withOwnFields<T extends object>(read: T, before: T, after: Partial<T>): T {
  const result = { ...read };
  for (const field in after) {
    if (isSame(read[field], before[field])) result[field] = after[field]!;
  }
  return result;
}

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);
