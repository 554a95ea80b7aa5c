/**
 * Accounts are told apart by case. Their addresses are in lower case, but for older ones, which begin with a capital
 * as phone keyboards do.
 */
export function spellingsOf(address: string): [string, string] {
  const small = address.toLowerCase();
  return [small, small.charAt(0).toUpperCase() + small.slice(1)];
}
