import type { BookableTable } from 'app/api/models/booking';

/** How many tables of this kind can still be booked. */
export function tablesLeft({ quantityAvailable, tablesBooked }: BookableTable): number {
  return Math.max((quantityAvailable ?? 0) - (tablesBooked ?? 0), 0);
}
