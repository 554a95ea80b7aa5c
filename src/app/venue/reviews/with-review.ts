import type { Review } from 'app/api/models/review';
import type { VenueOrPromoter } from 'app/core/utils/helpers/venue-or-promoter';

/**
 * Adds the user's new review to a venue or promoter, and updates the number of reviews and the average rating. The
 * backend's next response will contain the same data.
 */
export function withReview<T extends VenueOrPromoter>(reviewed: T, review: Review): T {
  const { reviewCount, reviewRating, reviews } = reviewed;
  const count = reviewCount ?? 0;
  const score = review.scores?.overall ?? 0;
  return {
    ...reviewed,
    reviewCount: count + 1,
    reviewRating: ((reviewRating ?? score) * count + score) / (count + 1),
    reviews: { nextToken: null, ...reviews, items: [review, ...(reviews?.items ?? [])] },
  };
}
