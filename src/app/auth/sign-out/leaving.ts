import { hasTokenOfLastUser } from 'app/core/device/push';
import { ownTokensKey } from '../pushes/own-tokens';

/** How a user leaves the phone: by their own wish, since the session has ended by itself, or together with the account. */
export type Leaving = 'by hand' | 'put out' | 'account gone';

const ofThePhone = ['language-chosen', 'SELECTED_LANGUAGE', 'shown-mailing-modal', hasTokenOfLastUser, ownTokensKey];

const ofItsUsers = [
  // For a week: nobody pays twice because somebody else had the phone meanwhile.
  'zelk-payment',
  'zelk-claim',
  'zelk-reward',
  'zelk-use',
  // Payments of a former version, which the next start makes to such as are above.
  'zelk-awaited-tickets',
  // For an hour: whoever has followed a link may have signed in with the wrong account first.
  'kept-link',
];

/** What stays in the preferences, by how its names begin. All else is forgotten. */
const staying: Record<Leaving, string[]> = {
  'account gone': ofThePhone,
  'by hand': [...ofThePhone, ...ofItsUsers],
  // Their author's, until somebody signs in.
  'put out': [...ofThePhone, ...ofItsUsers, 'zelk-unsent-messages'],
};

/** Who has left is named by their id. */
export function staysAfter(leaving: Leaving, key: string, leaver?: string): boolean {
  const owner = /^zelk-(?:payment|claim|reward|use) ([^ ,#]+)/.exec(key)?.[1];
  // An account takes nobody else's along.
  const way = owner && owner !== leaver ? 'by hand' : leaving;
  return staying[way].some((name) => key.startsWith(name));
}
