import { getUserListsQuery } from 'app/api/documents/lists';
import type { UserList } from 'app/auth/collections/user-list';

/** The user's memberships of lists of places. */
export const ownLists: UserList<'userPlacesLists'> = {
  name: 'userPlacesLists',
  isSaved: true,
  pageSize: 10,
  document: getUserListsQuery,
  variables: (id, page) => ({ id, ...page }),
  pageOf: (user) => user.lists,
  // Leave out lists that were deleted, since the user couldn't open them.
  listed: (links) => links.filter(({ list }) => list),
  changed: (link, change) => ({ ...link, ...change, list: { ...link.list, ...change.list } }),
};
