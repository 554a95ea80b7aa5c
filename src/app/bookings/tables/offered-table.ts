import { RecordStatus } from 'app/api/enums/app-enums';
import type { BookableTable } from 'app/api/models/booking';

/** Whether a venue still gives a table to guests. */
export function isOffered(table: BookableTable | null): table is BookableTable {
  return !!table && table.status !== RecordStatus.INACTIVE && table.status !== RecordStatus.DELETED;
}

/** Whether the table is meant for so many. */
export function seats({ minPeople, maxPeople }: BookableTable, people: number): boolean {
  return people >= (minPeople ?? 0) && people <= (maxPeople ?? Infinity);
}
