/** Creates an enumeration whose values equal their names: `names('ASC')` is `{ ASC: 'ASC' }`. */
export function names<T extends string>(...members: T[]): { readonly [Name in T]: Name } {
  return Object.fromEntries(members.map((name) => [name, name])) as { [Name in T]: Name };
}
