/**
 * The two spellings that an account's address may have, since accounts are case-sensitive. Most are in lower case,
 * but older ones begin with a capital, as phone keyboards write it.
 */
export function spellingsOf(address: string): [string, string] {
  const small = address.toLowerCase();
  return [small, small.charAt(0).toUpperCase() + small.slice(1)];
}
