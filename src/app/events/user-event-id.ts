/** Names the attendance of an event by a user. */
export const getUserEventId = (userId: string, eventId: string) => `${userId}#${eventId}`;
