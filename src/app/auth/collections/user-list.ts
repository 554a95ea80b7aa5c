import type { PagedList } from 'app/api/models/paged-list';
import type { User } from 'app/api/models/user';
import type { Query } from 'app/api/query';
import type { ListSlots, UserListName } from 'app/core/store/slots';

/** Describes one of the signed-in user's lists: its place in the store, and how to load it. */
export interface UserList<Name extends UserListName> {
  /** The list's name in the store. */
  name: Name;
  /** Whether the device saves a copy for offline use: `true` for all loaded pages, or "first page". */
  isSaved?: boolean | 'first page';
  /** Whether all pages load automatically, and not only when the user scrolls to them. */
  isWhole?: boolean;
  pageSize?: number;

  /** The query for a page. The response is the page, or the user's record, from which `pageOf` takes the page. */
  document: Query<PagedList<ListSlots[Name]> | User | null>;
  variables(userId: string, page: { limit: number; nextToken: string | null }): object;
  pageOf?(user: User): PagedList<ListSlots[Name]> | null | undefined;
  /** Selects which records of a response the list shows. `shown` are the records that the list shows already. */
  listed?(items: ListSlots[Name][], shown: ListSlots[Name][]): ListSlots[Name][];
  /**
   * Whether `listed` needs the time zones of venues, which load separately. In the device's time zone, tonight's
   * event in a distant city could count as over.
   */
  goesByPlaces?: boolean;

  /** Applies a change to a record. Only needed if `{ ...record, ...change }` would lose data. */
  changed?(record: ListSlots[Name], change: ListSlots[Name]): ListSlots[Name];
}
