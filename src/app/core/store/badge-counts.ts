export interface CounterEntry {
  count: number;
  items?: { id: string; count: number }[];
}

/** The numbers on the app's badges, by name. "profile" is the number on the account tab's badge. */
export type CounterTable = Record<string, CounterEntry>;

export function updateCounter(
  table: CounterTable,
  name: string,
  delta: number,
  reset = false,
  itemId?: string,
): CounterTable {
  const changed = decrementCounter(table, name, delta);
  if (reset && !itemId) changed[name] = { count: delta };

  if (delta > 0 && name !== 'profile') {
    const profile = changed['profile'];
    const count = reset ? 1 : (profile?.count ?? 0) + delta;
    changed['profile'] = profile?.count ? { ...profile, count } : { count };
  }

  if (itemId) changed[name] = { ...changed[name], items: countItem(changed[name].items ?? [], itemId, delta) };
  return changed;
}

/** Adds `delta` to this counter only. `updateCounter` also raises the number on the account tab's badge. */
export function decrementCounter(table: CounterTable, name: string, delta: number): CounterTable {
  const entry = table[name] ?? { count: 0 };
  return { ...table, [name]: { ...entry, count: add(entry.count, delta) } };
}

/**
 * Lowers a counter to `most` if it is higher, because the user has only that many unseen items. The number on the
 * account tab's badge is lowered, too, if it is higher than the sum of all other counters.
 */
export function capCounter(table: CounterTable, name: string, most: number): CounterTable {
  const { profile, ...others } = table;
  const entry = others[name] ?? { count: 0 };
  others[name] = { ...entry, count: Math.min(entry.count, most) };
  const left = Object.values(others).reduce((sum, { count }) => sum + count, 0);
  return { ...others, profile: { count: Math.min(profile?.count ?? 0, left) } };
}

/** Removes the count of an item, such as an event, from the badges. Called when the user has seen the item's page. */
export function clearItem(table: CounterTable, name: string, id: string): CounterTable {
  const item = table[name]?.items?.find((other) => other.id === id);
  return item?.count ? capCounter(updateCounter(table, name, -item.count, false, id), name, Infinity) : table;
}

function countItem(items: { id: string; count: number }[], id: string, delta: number) {
  return items.some((item) => item.id === id)
    ? items.map((item) => (item.id === id ? { ...item, count: add(item.count, delta) } : item))
    : [...items, { id, count: Math.max(delta, 0) }];
}

function add(count: number, delta: number): number {
  return Math.max(count + delta, 0);
}
