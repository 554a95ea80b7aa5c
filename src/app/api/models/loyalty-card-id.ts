/** A user has one card with each business. */
export const getLoyaltyCardId = (userId: string, publisherId: string) => `${userId}#${publisherId}`;
