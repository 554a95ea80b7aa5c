import { RecordStatus } from 'app/api/enums/app-enums';
import type { BookableTable } from 'app/api/models/booking';

/** Whether the venue still offers the table to guests. */
export function isOffered(table: BookableTable | null): table is BookableTable {
  return !!table && table.status !== RecordStatus.INACTIVE && table.status !== RecordStatus.DELETED;
}

/** Whether the table is meant for a party of that size. */
export function seats({ minPeople, maxPeople }: BookableTable, people: number): boolean {
  return people >= (minPeople ?? 0) && people <= (maxPeople ?? Infinity);
}
