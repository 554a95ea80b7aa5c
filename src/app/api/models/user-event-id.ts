import { EventType } from '../enums/app-enums';

/**
 * Names the attendance of an event by a user. A repeating event has one for each date, "2026-05-22", or for a further
 * show of that day "2026-05-22-2000".
 */
export function getUserEventId(userId: string, eventId: string, date?: string | null): string {
  return `${userId}#${date ? `${date}-` : ''}${eventId}`;
}

/** The date of a repeating event that an attendance is for. */
export const dayInId = (id?: string): string | undefined => /#(\d{4}-\d\d-\d\d)-/.exec(id ?? '')?.[1];

/** The event that an attendance is for. */
export function eventInId(id: string): { eventId: string; type: EventType } {
  const [, day, eventId] = /^(?:.*#)?(\d{4}-\d\d-\d\d-(?:\d{4}-)?)?(.*)/.exec(id)!;
  return { eventId, type: day ? EventType.REPEAT : EventType.DEFAULT };
}
