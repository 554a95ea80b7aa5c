import type { CardTransactions } from 'app/api/models/card-transaction';

/** Whether loyalty points were spent, not money. */
export const isPointsSpend = ({ type }: CardTransactions) => type === 'POINTS_SPEND';

/** The name of the venue. If the transaction has no venue, the name of the business. */
export const placeOf = ({ entity, brand }: CardTransactions) => entity?.title || brand?.name || null;
