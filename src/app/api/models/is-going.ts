import { RecordStatus } from '../enums/app-enums';
import type { UserEvent } from './user-event';

const others: unknown[] = [RecordStatus.INACTIVE, RecordStatus.PENDING];

/** Whoever has left no longer goes, and whoever is invited doesn't yet. */
export const isGoing = ({ status }: UserEvent) => !others.includes(status);
