import { RecordStatus } from '../enums/app-enums';
import type { UserEvent } from './user-event';

const others: unknown[] = [RecordStatus.INACTIVE, RecordStatus.PENDING];

/**
 * Whether the user is going to the event. False if they no longer go ("INACTIVE") or are only invited ("PENDING").
 */
export const isGoing = ({ status }: UserEvent) => !others.includes(status);
