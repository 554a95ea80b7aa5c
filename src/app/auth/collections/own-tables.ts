import { getUserTableRequestsQuery } from 'app/api/documents/table-requests';
import { isOver } from 'app/shared/event-dates/upcoming';
import type { UserList } from './user-list';

/** The user's table requests for events that aren't over. The backend sends them all in one page. */
export const ownTables: UserList<'userTables'> = {
  name: 'userTables',
  isSaved: true,
  document: getUserTableRequestsQuery,
  variables: (id) => ({ id }),
  pageOf: (user) => user.tableBookings,
  listed: (requests) =>
    requests.filter(({ table }) => !isOver(table?.event ?? {})).map((request) => ({ ...request, type: 'TABLE' })),
};
