import type { Review, ReviewScores } from 'app/api/models/review';
import { type VenueOrPromoter, isPromoter } from 'app/core/utils/helpers/venue-or-promoter';

/** The id of a review. It allows only one review per user and venue or promoter. */
export const getReviewId = (userId: string, reviewedId: string, ofPromoter: boolean) =>
  `${userId}-${ofPromoter ? 'p-' : ''}${reviewedId}`;

export function newReview(userId: string, reviewed: VenueOrPromoter, review: string, scores: ReviewScores): Review {
  const ofPromoter = isPromoter(reviewed);
  const now = Date.now();
  return {
    id: getReviewId(userId, reviewed.id!, ofPromoter),
    entityId: ofPromoter ? 'na' : reviewed.id,
    userId,
    publisherId: ofPromoter ? reviewed.id : reviewed.publisherId,
    review,
    scores,
    verified: false,
    createdAt: now,
    updatedAt: now,
  };
}
