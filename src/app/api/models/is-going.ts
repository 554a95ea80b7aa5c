import { RecordStatus } from '../enums/app-enums';
import type { UserEvent } from './user-event';

const others: unknown[] = [RecordStatus.INACTIVE, RecordStatus.PENDING];

/**
 * Whether the user goes to the event. "INACTIVE" means that they have left it, "PENDING" that they are only invited.
 */
export const isGoing = ({ status }: UserEvent) => !others.includes(status);
