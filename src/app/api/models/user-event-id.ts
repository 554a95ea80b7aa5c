import { EventType } from '../enums/app-enums';

/**
 * Returns the id of a user's attendance of an event. For a repeating event, it includes the date: "2026-05-22", or
 * "2026-05-22-2000" for another show on the same day, at 20:00.
 */
export function getUserEventId(userId: string, eventId: string, date?: string | null): string {
  return `${userId}#${date ? `${date}-` : ''}${eventId}`;
}

/** Returns the date that the id of a user's attendance contains; undefined if the event doesn't repeat. */
export const dayInId = (id?: string): string | undefined => /#(\d{4}-\d\d-\d\d)-/.exec(id ?? '')?.[1];

/** Returns the id and type of the event that the id of a user's attendance contains. */
export function eventInId(id: string): { eventId: string; type: EventType } {
  const [, day, eventId] = /^(?:.*#)?(\d{4}-\d\d-\d\d-(?:\d{4}-)?)?(.*)/.exec(id)!;
  return { eventId, type: day ? EventType.REPEAT : EventType.DEFAULT };
}
