/** A set of named texts in which each value is its name. */
export function names<T extends string>(...members: T[]): { readonly [Name in T]: Name } {
  return Object.fromEntries(members.map((name) => [name, name])) as { [Name in T]: Name };
}
