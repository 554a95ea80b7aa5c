/**
 * Loads the table of time zones. Wait for this before storing, sending or searching for a local time; times on screen
 * update automatically. Never rejects: if the table can't be loaded, the next call tries again.
 */
export async function zonesKnown(): Promise<void> {
  await import('./zone-table').catch(() => undefined);
}
