/**
 * Ends when the clocks of all places are known. What stores, sends or searches for a time at a place waits for this;
 * what only shows one is drawn again by itself. Without a connection there will be another time.
 */
export async function zonesKnown(): Promise<void> {
  await import('./zone-table').catch(() => undefined);
}
