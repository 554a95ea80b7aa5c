/*
 * Stores a review and works its scores into the averages kept with the venue or publisher, without
 * reading the earlier reviews. The author, the parent record and the review's id are checked
 * before anything is written.
 */
import { GraphQLError } from 'graphql';
import type { Context } from '../../graphql/resolver.ts';
import type { StoredRecord } from '../../record-store.ts';
import { actingUser } from '../server-functions.ts';

type Scores = Record<'food' | 'vibe' | 'service' | 'value' | 'overall', number>;

interface NewReview {
  id: string;
  userId: string;
  entityId: string;
  publisherId: string;
  scores: Scores;
}

export const operations = {
  /** Publishes a review immediately, and updates the rating of the venue or promoter. */
  createReview({ input }: { input: NewReview }, { store, user }: Context, standard: () => unknown): StoredRecord {
    const { id: userId } = actingUser(user, { id: input.userId });
    const isVenue = input.entityId !== 'na';
    const [model, parentId] = isVenue ? ['Entity', input.entityId] : ['Publisher', input.publisherId];
    const parent = store.get(model, parentId);
    // For the user "u1", a review of "venue-x" must have the id "u1-venue-x", and one of the
    // publisher "pub-y" the id "u1-p-pub-y".
    if (!parent || input.id !== `${userId}-${isVenue ? '' : 'p-'}${parentId}`) {
      throw new GraphQLError('A review is named by its author and what it is about.');
    }
    // Groups both writes, so that a rating doesn't count a review that wasn't stored.
    return store.transaction(() => {
      const review = standard() as StoredRecord;
      store.put(model, withScores(parent, input.scores));
      return store.put('Review', { ...review, score: input.scores.overall });
    });
  },
};

function withScores(parent: StoredRecord, scores: Scores): StoredRecord {
  const count = Number(parent.reviewCount ?? 0);
  // Weights the former mean by its count: 3 reviews averaging 4 and a new score of 5 give (4 * 3 +
  // 5) / 4 = 4.25. Without a former mean, the result is the new score.
  const mean = (former: unknown, score: number) => (Number(former ?? score) * count + score) / (count + 1);
  const former = (parent.reviewScores ?? {}) as Partial<Scores>;
  return {
    ...parent,
    reviewCount: count + 1,
    reviewRating: mean(parent.reviewRating, scores.overall),
    reviewScores: Object.fromEntries(
      Object.entries(scores).map(([aspect, score]) => [aspect, mean(former[aspect as keyof Scores], score)]),
    ),
  };
}
