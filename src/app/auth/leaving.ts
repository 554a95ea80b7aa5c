import { hasTokenOfLastUser } from 'app/core/device/push';
import { ownTokensKey } from './own-tokens';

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
];

export function staysAfter(leaving: Leaving, key: string): boolean {
  return staying.some(([name, after]) => key.startsWith(name) && after.includes(leaving));
}
