/** Returns the id of a user's loyalty card. A user has only one card with each business. */
export const getLoyaltyCardId = (userId: string, publisherId: string) => `${userId}#${publisherId}`;
