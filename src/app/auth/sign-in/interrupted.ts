import { keptLink, pathOnView } from 'app/core/kept-link';
import { unsentByGuest } from 'app/shared/unsent';
import { saveUnsent } from 'app/shared/unsent-entries';

/** What a guest was doing who has left the app to sign in. */
export interface Interrupted {
  /** The path to go on at. */
  page: string | null;
  /** What stood in the open forms, by what it is about. */
  unsent: Record<string, unknown>;
}

export const whatIsOpen = (page = pathOnView()): Interrupted => ({ page, unsent: unsentByGuest() });

/** The page opens once its user is in, also after a further try to sign in. A link that waits goes first. */
export async function leadBackLater({ page }: Partial<Interrupted>): Promise<void> {
  if (page && !(await keptLink.waiting())) await keptLink.keepOtherPage(page);
}

export function handOver({ unsent = {} }: Partial<Interrupted>, userId: string): void {
  for (const [subject, content] of Object.entries(unsent)) saveUnsent(userId, subject, content);
}
