import { getUserSubscriptionsQuery } from 'app/api/documents/follows';
import { RecordStatus } from 'app/api/enums/app-enums';
import type { Subscriber } from 'app/api/models/subscriber';
import type { UserList } from './user-list';

/** The venues and promoters that the user follows. */
export const ownFollows: UserList<'userPlaces'> = {
  name: 'userPlaces',
  isSaved: true,
  document: getUserSubscriptionsQuery,
  variables: (id, page) => ({ id, status: { eq: RecordStatus.ACTIVE }, ...page }),
  pageOf: (user) => user.subscriptions,
  // While a follow is being created, the backend doesn't list it yet. Keep such new follows in the list.
  listed: (follows, shown) => {
    const isNew = ({ id, status }: Subscriber) =>
      status === RecordStatus.PENDING && !follows.some((follow) => follow.id === id);
    // The saved copy may contain a follow that was being created when the app was closed. Leave it out, since it is
    // unknown whether it was created.
    const isThere = ({ publisher, entity, status }: Subscriber) =>
      (publisher ?? entity)?.status !== RecordStatus.DELETED && status !== RecordStatus.PENDING;
    return [...shown.filter(isNew), ...follows.filter(isThere)];
  },
};
