import type { Entity } from 'app/api/models/entity';
import type { Review } from 'app/api/models/review';

/** The venue as it will be read from now on, with a review that its visitor has just written. */
export function withReview(venue: Entity, review: Review): Entity {
  const { reviewCount, reviewRating, reviews } = venue;
  const count = reviewCount ?? 0;
  const score = review.scores?.overall ?? 0;
  return {
    ...venue,
    reviewCount: count + 1,
    reviewRating: ((reviewRating ?? score) * count + score) / (count + 1),
    reviews: { nextToken: null, ...reviews, items: [review, ...(reviews?.items ?? [])] },
  };
}
