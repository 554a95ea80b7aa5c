import { hasTokenOfLastUser } from 'app/core/device/push';
import { ownTokensKey } from '../pushes/own-tokens';

/** Why a user is signed out: they have chosen to, their session has ended, or their account was deleted. */
export type Leaving = 'by hand' | 'put out' | 'account gone';

const ofThePhone = ['language-chosen', 'SELECTED_LANGUAGE', 'shown-mailing-modal', hasTokenOfLastUser, ownTokensKey];

const ofItsUsers = [
  // Payments and claims with an unknown outcome, for a week: if the user signs in again, they must not pay twice.
  'zelk-payment',
  'zelk-claim',
  'zelk-reward',
  'zelk-use',
  // Payments saved by an older version of the app. The next start converts them to the format above.
  'zelk-awaited-tickets',
  // The last link that was opened, for an hour: the user may have signed in with the wrong account first.
  'kept-link',
];

/** The preferences that stay after a sign-out, by the beginning of their names. All others are deleted. */
const staying: Record<Leaving, string[]> = {
  'account gone': ofThePhone,
  'by hand': [...ofThePhone, ...ofItsUsers],
  // Unsent chat messages stay for their author, until another user signs in.
  'put out': [...ofThePhone, ...ofItsUsers, 'zelk-unsent-messages'],
};

/** Whether a preference stays after a sign-out. `leaver` is the id of the user who has signed out. */
export function staysAfter(leaving: Leaving, key: string, leaver?: string): boolean {
  const owner = /^zelk-(?:payment|claim|reward|use) ([^ ,#]+)/.exec(key)?.[1];
  // Deleting an account deletes no other user's payments and claims.
  const way = owner && owner !== leaver ? 'by hand' : leaving;
  return staying[way].some((name) => key.startsWith(name));
}
