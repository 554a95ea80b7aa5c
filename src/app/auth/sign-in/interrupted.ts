import { type WhereFrom, pathOnView } from 'app/core/kept-link';
import { unsentByGuest } from 'app/shared/unsent';
import { saveUnsent } from 'app/shared/unsent-entries';

/** The page and unsent input of a guest who leaves the app to sign in. Both are restored after the sign-in. */
export interface Interrupted extends WhereFrom {
  /** The unsent input of the open forms. Its keys are the names under which the forms save their input. */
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
