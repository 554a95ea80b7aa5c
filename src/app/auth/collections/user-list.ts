import type { PagedList } from 'app/api/models/paged-list';
import type { User } from 'app/api/models/user';
import type { Query } from 'app/api/query';
import type { ListSlots, UserListName } from 'app/core/store/slots';

/** One of the signed-in user's lists, as its subject describes it: where it stands and how it is read. */
export interface UserList<Name extends UserListName> {
  /** The list in the store. */
  name: Name;
  /** The phone keeps a copy, for when the backend can't be reached. */
  isSaved?: boolean | 'first page';
  /** All pages come one after the other, not only when somebody scrolls to them. */
  isWhole?: boolean;
  pageSize?: number;

  /** The query for a page. It answers with that, or with the user's record, in which `pageOf` finds the page. */
  document: Query<PagedList<ListSlots[Name]> | User | null>;
  variables(userId: string, page: { limit: number; nextToken: string | null }): object;
  pageOf?(user: User): PagedList<ListSlots[Name]> | null | undefined;
  /** What the list holds of the records that came; `shown` are those that it holds already. */
  listed?(items: ListSlots[Name][], shown: ListSlots[Name][]): ListSlots[Name][];
  /** What it leaves out as over depends on the clocks at places: by the phone's, what is on tonight far away would go. */
  goesByPlaces?: boolean;

  /** A changed record, where `{ ...record, ...change }` would lose something. */
  changed?(record: ListSlots[Name], change: ListSlots[Name]): ListSlots[Name];
}
