import { listUserLoyaltyCardsQuery } from 'app/api/documents/loyalty-cards';
import { RecordStatus } from 'app/api/enums/app-enums';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import type { UserList } from 'app/auth/collections/user-list';

/** The loyalty cards that the user has kept. */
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

/** A card whose business is gone shows nothing and leads nowhere. */
export function listedCards(cards: LoyaltyCard[]): LoyaltyCard[] {
  return cards.filter(({ publisher }) => publisher);
}
