import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from '../any-event';

/** The phone takes one reminder of an id: each date of a repeating event has its own. */
export const reminderId = ({ id, type }: AnyEvent, start: Date): string =>
  type === EventType.REPEAT ? `${id} ${start.toISOString()}` : id!;
