import { type VenueOrPromoter, isPromoter } from 'app/core/utils/helpers/venue-or-promoter';

type Wish = 'booking' | 'list' | 'offer' | 'review' | 'subscribe';

/**
 * Returns the address that opens after a guest has signed in: the page of a venue or a promoter. `type` is the action
 * that the guest had to sign in for.
 */
export function wayBackTo(record: VenueOrPromoter, type: Wish, more: Record<string, string> = {}): string {
  const page = isPromoter(record) ? 'promoter' : 'place';
  return `/${page}/${encodeURIComponent(record.id!)}?${new URLSearchParams({ type, ...more })}`;
}
