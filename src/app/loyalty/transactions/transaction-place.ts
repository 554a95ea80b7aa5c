import type { CardTransactions } from 'app/api/models/card-transaction';

/** Loyalty points, not money. */
export const isPointsSpend = ({ type }: CardTransactions) => type === 'POINTS_SPEND';

/** The venue; what concerns all venues of a business bears the business's name. */
export const placeOf = ({ entity, brand }: CardTransactions) => entity?.title || brand?.name || null;
