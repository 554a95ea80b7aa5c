import { GraphQLError } from 'graphql';
import type { Context } from '../../graphql/resolver.ts';
import type { StoredRecord } from '../../record-store.ts';

export const operations = {
  /**
   * Claims an offer for the user. Refuses rewards, which cost points, and perks that users get for inviting friends.
   */
  createClaimedOffer({ input }: { input: { offerId: string } }, { store }: Context, standard: () => unknown): unknown {
    const offer = store.get('SpecialOffer', input.offerId);
    if (offer?.status !== 'ACTIVE' || offer.type === 'REWARD' || offer.sharePointsRequiredForAccess) {
      throw new GraphQLError('This offer cannot be claimed.');
    }
    return standard();
  },

  /** Updates a claimed offer. Once the user has redeemed the offer, an update can't make it usable again. */
  updateClaimedOffer({ input }: { input: StoredRecord }, { store }: Context, standard: () => unknown): StoredRecord {
    const activated = store.get('ClaimedOffer', input.id)?.activated;
    const claim = standard() as StoredRecord;
    return activated ? store.put('ClaimedOffer', { ...claim, activated }) : claim;
  },
};
