import { GraphQLError } from 'graphql';
import type { Context } from '../../graphql/resolver.ts';
import type { StoredRecord } from '../../record-store.ts';

export const operations = {
  /** Refuses rewards, which cost points, and perks for inviting friends: users can't claim them like offers. */
  createClaimedOffer({ input }: { input: { offerId: string } }, { store }: Context, standard: () => unknown): unknown {
    const offer = store.get('SpecialOffer', input.offerId);
    if (offer?.status !== 'ACTIVE' || offer.type === 'REWARD' || offer.sharePointsRequiredForAccess) {
      throw new GraphQLError('This offer cannot be claimed.');
    }
    return standard();
  },

  /** A claim that was redeemed stays redeemed, even if the update says otherwise. */
  updateClaimedOffer({ input }: { input: StoredRecord }, { store }: Context, standard: () => unknown): StoredRecord {
    const activated = store.get('ClaimedOffer', input.id)?.activated;
    const claim = standard() as StoredRecord;
    return activated ? store.put('ClaimedOffer', { ...claim, activated }) : claim;
  },
};
