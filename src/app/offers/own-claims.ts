import { getUserClaimedOffersQuery } from 'app/api/documents/claimed-offers';
import { RecordStatus } from 'app/api/enums/app-enums';
import type { UserList } from 'app/auth/collections/user-list';
import { isUsedUp } from './is-used-up';

/** The offers that the user has claimed and not used up. */
export const ownClaims: UserList<'userOffers'> = {
  name: 'userOffers',
  isSaved: 'first page',
  document: getUserClaimedOffersQuery,
  variables: (id, page) => ({ id, status: { eq: RecordStatus.ACTIVE }, ...page }),
  pageOf: (user) => user.offers,
  // The answer may not know yet of one that was just redeemed.
  listed: (claims, shown) => {
    const activated = new Map(shown.map((claim) => [claim.id, claim.activated]));
    return claims
      .map((claim) => ({ ...claim, activated: claim.activated ?? activated.get(claim.id) }))
      .filter((claim) => claim.offer && !isUsedUp(claim));
  },
};
