import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';

/** The phone keeps one reminder for each id, so every date of a repeating event has an id of its own. */
export const reminderId = ({ id, type }: AnyEvent, start: Date): string =>
  type === EventType.REPEAT ? `${id} ${start.toISOString()}` : id!;
