/**
 * The two possible spellings of an account's e-mail address, since accounts are case-sensitive. Most addresses are in
 * lower case, but older ones begin with a capital, as phone keyboards write them.
 */
export function spellingsOf(address: string): [string, string] {
  const small = address.toLowerCase();
  return [small, small.charAt(0).toUpperCase() + small.slice(1)];
}
