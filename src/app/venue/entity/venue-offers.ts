import { RecordStatus } from 'app/api/enums/app-enums';
import type { Entity } from 'app/api/models/entity';
import type { SpecialOffer } from 'app/api/models/offer';
import { currentOffers } from 'app/offers/availability/has-ended';
import { isClaimable } from 'app/offers/is-claimable';

/**
 * The venue's own offers, followed by those of the business that owns the venue. Among the venue's own, offers for
 * everybody come before those that users have to earn.
 */
export function offersOf({ offers, publisher }: Entity): SpecialOffer[] {
  const open = currentOffers(offers?.items).filter(({ status }) => status === RecordStatus.ACTIVE);
  const own = open.toSorted((one, other) => Number(isClaimable(other)) - Number(isClaimable(one)));
  return [...own, ...currentOffers(publisher?.offers?.items)];
}
