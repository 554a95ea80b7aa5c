import type { TableBookingRequest } from 'app/api/models/booking';

/** Both as one list. Of a request that is in both, the answer knows more: it may have been confirmed since. */
export function mergeTables(known: TableBookingRequest[], answer: TableBookingRequest[]): TableBookingRequest[] {
  const requests = new Map([...known, ...answer].map((request) => [request.id, request]));
  // One whose table is gone has nothing to tell.
  return [...requests.values()].filter(({ table }) => table);
}
