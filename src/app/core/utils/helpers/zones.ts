/**
 * Resolves once the table of time zones is loaded. Code that stores, sends or searches for a local time waits for
 * this; visible times update automatically. Without a connection it resolves, too, and the next call tries again.
 */
export async function zonesKnown(): Promise<void> {
  await import('./zone-table').catch(() => undefined);
}
