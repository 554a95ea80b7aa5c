import { type WhereFrom, pathOnView } from 'app/core/kept-link';
import { unsentByGuest } from 'app/shared/unsent';
import { saveUnsent } from 'app/shared/unsent-entries';

/** The page and input of a guest who has left the app to sign in. */
export interface Interrupted extends WhereFrom {
  /** The contents of the open forms, by subject. */
  unsent: Record<string, unknown>;
}

export const whatIsOpen = (wayBack?: string): Interrupted => ({
  wayBack,
  page: pathOnView(),
  unsent: unsentByGuest(),
});

export function handOver({ unsent = {} }: Partial<Interrupted>, userId: string): void {
  for (const [subject, content] of Object.entries(unsent)) saveUnsent(userId, subject, content);
}
