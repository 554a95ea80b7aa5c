/**
 * Resolves once the table of time zones is loaded. Code that stores, sends or searches for a local time waits for this;
 * visible times update automatically. Also resolves if the table can't be loaded; the next call then tries again.
 */
export async function zonesKnown(): Promise<void> {
  await import('./zone-table').catch(() => undefined);
}
