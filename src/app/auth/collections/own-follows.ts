import { getUserSubscriptionsQuery } from 'app/api/documents/follows';
import { RecordStatus } from 'app/api/enums/app-enums';
import type { Subscriber } from 'app/api/models/subscriber';
import type { UserList } from './user-list';

/** The venues and promoters that the user follows. */
export const ownFollows: UserList<'userPlaces'> = {
  name: 'userPlaces',
  document: getUserSubscriptionsQuery,
  variables: (id, page) => ({ id, status: { eq: RecordStatus.ACTIVE }, ...page }),
  pageOf: (user) => user.subscriptions,
  // The backend doesn't list follows yet that are still being made.
  listed: (follows, shown) => {
    const isNew = ({ id, status }: Subscriber) =>
      status === RecordStatus.PENDING && !follows.some((follow) => follow.id === id);
    const isThere = ({ publisher, entity }: Subscriber) => (publisher ?? entity)?.status !== RecordStatus.DELETED;
    return [...shown.filter(isNew), ...follows.filter(isThere)];
  },
};
