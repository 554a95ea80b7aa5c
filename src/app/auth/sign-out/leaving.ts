import { hasTokenOfLastUser } from 'app/core/device/push';
import { ownTokensKey } from '../pushes/own-tokens';

/** How a user leaves the phone: by their own wish, since the session has ended by itself, or together with the account. */
export type Leaving = 'by hand' | 'put out' | 'account gone';

/** What stays in the preferences, by how its names begin, and after which kinds of leaving. All else is forgotten. */
const staying: [name: string, after: Leaving[]][] = [
  // The phone's, whoever uses it.
  ['language-chosen', ['by hand', 'put out', 'account gone']],
  ['SELECTED_LANGUAGE', ['by hand', 'put out', 'account gone']],
  ['shown-mailing-modal', ['by hand', 'put out', 'account gone']],
  [hasTokenOfLastUser, ['by hand', 'put out', 'account gone']],
  [ownTokensKey, ['by hand', 'put out', 'account gone']],
  // Their users', for a week: nobody pays twice because somebody else had the phone meanwhile.
  ['zelk-payment', ['by hand', 'put out']],
  ['zelk-claim', ['by hand', 'put out']],
  ['zelk-reward', ['by hand', 'put out']],
  ['zelk-awaited-tickets', ['by hand', 'put out']],
  // For an hour: whoever has followed a link may have signed in with the wrong account first.
  ['kept-link', ['by hand', 'put out']],
  // Their author's, until somebody signs in.
  ['zelk-unsent-messages', ['put out']],
];

/** Who has left is named by their id. */
export function staysAfter(leaving: Leaving, key: string, leaver?: string): boolean {
  const owner = /^zelk-(?:payment|claim|reward) ([^ ,#]+)/.exec(key)?.[1];
  // An account takes nobody else's along.
  const way = owner && owner !== leaver ? 'by hand' : leaving;
  return staying.some(([name, after]) => key.startsWith(name) && after.includes(way));
}
