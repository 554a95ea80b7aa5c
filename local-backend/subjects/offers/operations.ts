import { GraphQLError } from 'graphql';
import type { Context } from '../../graphql/resolver.ts';
import type { StoredRecord } from '../../record-store.ts';

export const operations = {
  /** Rewards cost points, and perks for inviting friends cost friends: neither is claimed like an offer. */
  createClaimedOffer({ input }: { input: { offerId: string } }, { store }: Context, standard: () => unknown): unknown {
    const offer = store.get('SpecialOffer', input.offerId);
    if (offer?.status !== 'ACTIVE' || offer.type === 'REWARD' || offer.sharePointsRequiredForAccess) {
      throw new GraphQLError('This offer cannot be claimed.');
    }
    return standard();
  },

  /** What has been used stays used. */
  updateClaimedOffer({ input }: { input: StoredRecord }, { store }: Context, standard: () => unknown): StoredRecord {
    const activated = store.get('ClaimedOffer', input.id)?.activated;
    const claim = standard() as StoredRecord;
    return activated ? store.put('ClaimedOffer', { ...claim, activated }) : claim;
  },
};
