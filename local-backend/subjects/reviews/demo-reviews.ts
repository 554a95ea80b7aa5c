/*
 * Generates demo reviews for a venue or promoter and works out their averages. The random choices
 * start from the item's id. ratingOf generates the reviews anew instead of receiving them, so its
 * averages match the stored reviews only as long as the same id leads to the same choices.
 */
import { Chance } from '../../chance.ts';
import { ann } from '../users/demo-accounts.ts';
import { people } from '../users/demo-people.ts';
import { answers, texts, textsOfAnn } from './demo-texts.ts';

/** A venue or a promoter. */
interface Reviewed {
  id: string;
  title: string;
  publisherId: string;
  categories: string[];
}

const day = 24 * 3600 * 1000;

/** The number of reviews for some venues. All others have one to eight. */
const counts: Record<string, number> = {
  'venue-salt-ember': 32,
  'venue-the-blue-room': 15,
  'venue-marigold-kitchen': 3,
  'venue-the-old-signal-house': 0,
};

export const promoter: Reviewed = {
  id: 'publisher-harbour-lights',
  title: 'Harbour Lights',
  publisherId: 'publisher-harbour-lights',
  categories: ['Promoters'],
};

export function reviewsOf({ id, title, publisherId, categories }: Reviewed) {
  const choose = new Chance(`reviews ${id}`);
  const possible = texts[categories[0]] ?? [];
  // A count of 0 in the table is kept, because ?? replaces only a missing entry. The number of
  // available texts is the upper limit, so a first category without texts gives no generated
  // reviews.
  const count = Math.min(counts[id] ?? choose.between(1, 8), possible.length);
  const authors = choose.pickSome(people, count).map((person) => person.id);
  // The author of the second review no longer exists.
  if (id === 'venue-marigold-kitchen') authors[1] = 'somebody';
  const written = choose.pickSome(possible, count).map((text, index) => [authors[index], ...text] as const);
  // Comes on top of the count and goes first, which also makes it the newest review.
  if (id in textsOfAnn) written.unshift([ann.id, ...textsOfAnn[id]]);
  let age = choose.between(2, 20);

  return written.map(([userId, overall, review], index) => {
    // The age grows from one review to the next, so the list runs from new to old: a start of 5
    // days and draws of 3 and 10 give ages of 8 and 18 days.
    const createdAt = Date.now() - (age += choose.between(1, 20)) * day;
    // Stays within one point of the overall rating and between 1 and 5: an overall 5 with a draw
    // of +1 gives 6, which is cut to 5.
    const near = () => Math.min(Math.max(overall + choose.between(-1, 1), 1), 5);
    const isPromoter = id === promoter.id;
    // The "p-" in the id and the entityId "na" mark a review of the promoter, as createReview
    // expects.
    return {
      id: `${userId}-${isPromoter ? 'p-' : ''}${id}`,
      userId,
      entityId: isPromoter ? 'na' : id,
      entityTitle: title,
      publisherId,
      review,
      score: overall,
      scores: { food: near(), vibe: near(), service: near(), value: near(), overall },
      feedback: overall < 3 ? answers.sorry : index ? null : choose.pick(answers.thanks),
      dateOfVisit: new Date(createdAt - day).toISOString(),
      status: 'ACTIVE',
      verified: choose.chance(0.5),
      createdAt,
      updatedAt: createdAt,
    };
  });
}

/** Returns the number of reviews and the average ratings. */
export function ratingOf(reviewed: Reviewed) {
  const reviews = reviewsOf(reviewed);
  // Leaves out the averages, which would otherwise be divisions by zero.
  if (!reviews.length) return { reviewCount: 0 };
  const mean = (aspect: 'food' | 'vibe' | 'service' | 'value' | 'overall') =>
    reviews.reduce((sum, { scores }) => sum + scores[aspect], 0) / reviews.length;
  return {
    reviewCount: reviews.length,
    reviewRating: mean('overall'),
    reviewScores: {
      food: mean('food'),
      vibe: mean('vibe'),
      service: mean('service'),
      value: mean('value'),
      overall: mean('overall'),
    },
  };
}
