import { removeUnsent } from 'app/shared/unsent-entries';

/** The name under which the buyer's choice of tickets for an event is saved until the tickets are ordered. */
export const choiceSubject = (eventId?: string) => `tickets for ${eventId}`;

export const forgetChoice = (userId: string, eventId: string) => removeUnsent(userId, choiceSubject(eventId));
