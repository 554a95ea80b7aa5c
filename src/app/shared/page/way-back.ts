import { type VenueOrPromoter, isPromoter } from 'app/core/utils/helpers/venue-or-promoter';

type Wish = 'booking' | 'list' | 'offer' | 'review' | 'subscribe';

/** The page of a venue or a promoter where a guest goes on with what they came for, once they have signed in. */
export function wayBackTo(record: VenueOrPromoter, type: Wish, more: Record<string, string> = {}): string {
  const page = isPromoter(record) ? 'promoter' : 'place';
  return `/${page}/${encodeURIComponent(record.id!)}?${new URLSearchParams({ type, ...more })}`;
}
