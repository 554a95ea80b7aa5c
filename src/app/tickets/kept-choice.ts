import { removeUnsent } from 'app/shared/unsent-entries';

/** Under this name a form keeps what is chosen of an event's tickets until it is ordered. */
export const choiceSubject = (eventId?: string) => `tickets for ${eventId}`;

export const forgetChoice = (userId: string, eventId: string) => removeUnsent(userId, choiceSubject(eventId));
