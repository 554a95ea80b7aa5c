import { venues } from '../venues/demo.ts';
import { reviewsOf } from './demo-reviews.ts';

export const records = { Review: venues.flatMap(reviewsOf) };
