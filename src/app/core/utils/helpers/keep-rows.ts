interface Row {
  id?: string | null;
}

/** Orders the rows of a reloaded list: rows that are already shown keep their positions, and new rows fill the gaps. */
export function keepRows<T extends Row>(shown: Row[], found: T[]): T[] {
  const kept = shown.slice(0, found.length).map(({ id }) => found.find((row) => row.id === id));
  const others = found.filter((row) => !kept.includes(row));
  return found.map((_, place) => kept[place] ?? others.shift()!);
}
