import { type VenueOrPromoter, isPromoter } from 'app/core/utils/helpers/venue-or-promoter';

type Wish = 'booking' | 'list' | 'offer' | 'review' | 'subscribe';

/**
 * Returns the address at which a guest continues after signing in: the page of a venue or a promoter, with the action
 * that the guest wanted.
 */
export function wayBackTo(record: VenueOrPromoter, type: Wish, more: Record<string, string> = {}): string {
  const page = isPromoter(record) ? 'promoter' : 'place';
  return `/${page}/${encodeURIComponent(record.id!)}?${new URLSearchParams({ type, ...more })}`;
}
