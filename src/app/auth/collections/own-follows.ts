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
  // The backend doesn't list a follow while it is being created, so new ones that are already shown stay.
  listed: (follows, shown) => {
    const isNew = ({ id, status }: Subscriber) =>
      status === RecordStatus.PENDING && !follows.some((follow) => follow.id === id);
    // The saved copy may hold a follow that was being created when the app was closed. Its outcome is unknown.
    const isThere = ({ publisher, entity, status }: Subscriber) =>
      (publisher ?? entity)?.status !== RecordStatus.DELETED && status !== RecordStatus.PENDING;
    return [...shown.filter(isNew), ...follows.filter(isThere)];
  },
};
