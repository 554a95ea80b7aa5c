import { keptLink, pathOnView } from 'app/core/kept-link';
import { unsentByGuest } from 'app/shared/unsent';
import { saveUnsent } from 'app/shared/unsent-entries';

/** What a guest was doing who has left the app to sign in. */
export interface Interrupted {
  /** The path that opens what they have to sign in for. */
  wayBack?: string;
  /** The path of the page that they were at. */
  page: string | null;
  /** What stood in the open forms, by what it is about. */
  unsent: Record<string, unknown>;
}

export const whatIsOpen = (wayBack?: string): Interrupted => ({
  wayBack,
  page: pathOnView(),
  unsent: unsentByGuest(),
});

/**
 * The page opens once its user is in. After a failure nobody knows who that will be: then it waits for a further try. A
 * link that waits goes first, but not before what a user has signed in for.
 */
export async function leadBackLater({ wayBack, page }: Partial<Interrupted>, userId = ''): Promise<void> {
  const path = wayBack ?? page;
  const isNext = (wayBack && userId) || !(await keptLink.forAnybody());
  if (path && isNext) await keptLink.keepOtherPage(path, userId);
}

export function handOver({ unsent = {} }: Partial<Interrupted>, userId: string): void {
  for (const [subject, content] of Object.entries(unsent)) saveUnsent(userId, subject, content);
}
