import { removeUnsent } from 'app/shared/unsent-entries';

/** The name under which the form saves a choice of tickets for an event until they are ordered. */
export const choiceSubject = (eventId?: string) => `tickets for ${eventId}`;

export const forgetChoice = (userId: string, eventId: string) => removeUnsent(userId, choiceSubject(eventId));
