interface Row {
  id?: string | null;
}

/** What was found, with each row that is shown already in its old place; the others fill the places between them. */
export function keepRows<T extends Row>(shown: Row[], found: T[]): T[] {
  const kept = shown.slice(0, found.length).map(({ id }) => found.find((row) => row.id === id));
  const others = found.filter((row) => !kept.includes(row));
  return found.map((_, place) => kept[place] ?? others.shift()!);
}
