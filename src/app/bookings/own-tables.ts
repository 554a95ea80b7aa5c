import { getUserTableRequestsQuery } from 'app/api/documents/table-requests';
import type { UserList } from 'app/auth/collections/user-list';
import { dayjs } from 'app/core/utils/helpers/dates';

/** The user's requests for tables at events. They come in one piece. */
export const ownTables: UserList<'userTables'> = {
  name: 'userTables',
  document: getUserTableRequestsQuery,
  variables: (id) => ({ id }),
  pageOf: (user) => user.tableBookings,
  listed: (requests) =>
    requests.map((request) => {
      const month = dayjs(request.table?.event?.dateTime ?? undefined).format('MMMM');
      return { ...request, type: 'TABLE', month };
    }),
};
