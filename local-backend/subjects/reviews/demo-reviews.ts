import { Chance } from '../../chance.ts';
import { people } from '../users/demo-people.ts';
import { answers, texts } from './demo-texts.ts';

interface Reviewed {
  id: string;
  title: string;
  publisherId: string;
  categories: string[];
}

const day = 24 * 3600 * 1000;

/** Venues to look at for a list of a certain length; the others have a few. */
const counts: Record<string, number> = {
  'venue-salt-ember': 32,
  'venue-the-blue-room': 15,
  'venue-marigold-kitchen': 3,
  'venue-the-old-signal-house': 0,
};

export function reviewsOf({ id: entityId, title, publisherId, categories }: Reviewed) {
  const choose = new Chance(`reviews ${entityId}`);
  const possible = texts[categories[0]] ?? [];
  const count = Math.min(counts[entityId] ?? choose.between(1, 8), possible.length);
  const authors = choose.pickSome(people, count);
  let age = choose.between(2, 20);

  return choose.pickSome(possible, count).map(([overall, review], index) => {
    const createdAt = Date.now() - (age += choose.between(1, 20)) * day;
    const near = () => Math.min(Math.max(overall + choose.between(-1, 1), 1), 5);
    // Its author has left.
    const userId = entityId === 'venue-marigold-kitchen' && index === 1 ? 'somebody' : authors[index].id;
    return {
      id: `${userId}-${entityId}`,
      userId,
      entityId,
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

/** What the reviews of a venue come to. */
export function ratingOf(venue: Reviewed) {
  const reviews = reviewsOf(venue);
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
