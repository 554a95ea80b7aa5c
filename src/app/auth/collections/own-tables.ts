import { getUserTableRequestsQuery } from 'app/api/documents/table-requests';
import type { Event } from 'app/api/models/event';
import { isGone, whenIs } from 'app/shared/event-dates/when-is';
import type { UserList } from './user-list';

/** The user's requests for tables at events that aren't over. They come in one piece. */
export const ownTables: UserList<'userTables'> = {
  name: 'userTables',
  document: getUserTableRequestsQuery,
  variables: (id) => ({ id }),
  pageOf: (user) => user.tableBookings,
  listed: (requests) =>
    requests.filter(({ table }) => !isPast(table?.event)).map((request) => ({ ...request, type: 'TABLE' })),
};

function isPast(event?: Event | null): boolean {
  const when = event && whenIs(event);
  return !!when && isGone(when);
}
