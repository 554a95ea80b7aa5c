import { listSavedItemsQuery } from 'app/api/documents/saved-items';
import type { UserList } from 'app/auth/collections/user-list';

/** The lists by other users that the user has saved, the newest first. */
export const savedLists: UserList<'saved-items'> = {
  name: 'saved-items',
  isSaved: true,
  pageSize: 10,
  document: listSavedItemsQuery,
  variables: (userId, page) => ({ userId, sortDirection: 'DESC', ...page }),
};
