import type { TableBookingRequest } from 'app/api/models/booking';

/** The requests that the phone knows and those of the answer, which may have been confirmed since. */
export function mergeTables(known: TableBookingRequest[], answer: TableBookingRequest[]): TableBookingRequest[] {
  const requests = new Map([...known, ...answer].map((request) => [request.id, request]));
  // A request whose table is gone has nothing to tell.
  return [...requests.values()].filter(({ table }) => table);
}
