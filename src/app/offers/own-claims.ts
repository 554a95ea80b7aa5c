import { getUserClaimedOffersQuery } from 'app/api/documents/claimed-offers';
import { RecordStatus } from 'app/api/enums/app-enums';
import type { UserList } from 'app/auth/collections/user-list';
import { isUsedUp } from './is-used-up';

/** The list of the user's claimed offers, except for those that were redeemed more than a day ago. */
export const ownClaims: UserList<'userOffers'> = {
  name: 'userOffers',
  isSaved: 'first page',
  document: getUserClaimedOffersQuery,
  variables: (id, page) => ({ id, status: { eq: RecordStatus.ACTIVE }, ...page }),
  pageOf: (user) => user.offers,
  listed: (claims) => claims.filter((claim) => claim.offer && !isUsedUp(claim)),
};
