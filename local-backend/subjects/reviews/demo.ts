/*
 * Gathers the reviews of the venues and the promoter in one list.
 */
import { venues } from '../venues/demo.ts';
import { promoter, reviewsOf } from './demo-reviews.ts';

export const records = { Review: [...venues, promoter].flatMap(reviewsOf) };
