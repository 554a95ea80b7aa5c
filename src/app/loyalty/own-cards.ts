import { listUserLoyaltyCardsQuery } from 'app/api/documents/loyalty-cards';
import { RecordStatus } from 'app/api/enums/app-enums';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import type { UserList } from 'app/auth/collections/user-list';

/** The list of the user's loyalty cards, without removed ones. */
export const ownCards: UserList<'userLoyalty'> = {
  name: 'userLoyalty',
  isSaved: true,
  document: listUserLoyaltyCardsQuery,
  variables: (userId, page) => {
    const filter = { status: { ne: RecordStatus.INACTIVE } };
    return { userId, sortDirection: 'DESC', filter, ...page };
  },
  listed: listedCards,
};

/** Leaves out cards whose business was deleted, since there is nothing to show or to open for them. */
export function listedCards(cards: LoyaltyCard[]): LoyaltyCard[] {
  return cards.filter(({ publisher }) => publisher);
}
