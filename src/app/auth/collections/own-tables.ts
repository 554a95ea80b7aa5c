import { getUserTableRequestsQuery } from 'app/api/documents/table-requests';
import type { Event } from 'app/api/models/event';
import { isGone } from 'app/shared/event-dates/event-date';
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
  const { dateTime, endDate } = event ?? {};
  return !!dateTime && isGone({ start: new Date(dateTime), end: endDate ? new Date(endDate) : null });
}
