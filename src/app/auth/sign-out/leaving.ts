import { hasTokenOfLastUser } from 'app/core/device/push';
import { ownTokensKey } from '../pushes/own-tokens';

/** Why a user is signed out: they have chosen to, their session has ended, or their account was deleted. */
export type Leaving = 'by hand' | 'put out' | 'account gone';

const ofThePhone = ['language-chosen', 'SELECTED_LANGUAGE', 'shown-mailing-modal', hasTokenOfLastUser, ownTokensKey];

const ofItsUsers = [
  // Requests whose outcome is unknown: payments, orders of free tickets, and redeemed offers. They are kept for a week,
  // so that the user doesn't pay or redeem twice after signing in again.
  'zelk-payment',
  'zelk-claim',
  'zelk-reward',
  'zelk-use',
  // Payments saved by an older version of the app. When the app starts next, it converts them to "zelk-payment".
  'zelk-awaited-tickets',
  // A link that opens after the next sign-in. It is kept for an hour, since the user may sign out in order to open it
  // with another account.
  'kept-link',
];

/** The preferences that stay after a sign-out, by the beginning of their names. All others are deleted. */
const staying: Record<Leaving, string[]> = {
  'account gone': ofThePhone,
  'by hand': [...ofThePhone, ...ofItsUsers],
  // If the session has ended, unsent chat messages stay for their author. They are deleted once another user signs in.
  'put out': [...ofThePhone, ...ofItsUsers, 'zelk-unsent-messages'],
};

/** Whether a preference stays after a sign-out. `leaver` is the id of the user who has signed out. */
export function staysAfter(leaving: Leaving, key: string, leaver?: string): boolean {
  const owner = /^zelk-(?:payment|claim|reward|use) ([^ ,#]+)/.exec(key)?.[1];
  // Deleting an account must not delete the saved payments of the phone's other users.
  const way = owner && owner !== leaver ? 'by hand' : leaving;
  return staying[way].some((name) => key.startsWith(name));
}
