import type { TableBookingRequest } from 'app/api/models/booking';

/**
 * Merges the saved table requests with the loaded ones. A loaded request replaces its saved copy, since the status may
 * have changed.
 */
export function mergeTables(known: TableBookingRequest[], answer: TableBookingRequest[]): TableBookingRequest[] {
  const requests = new Map([...known, ...answer].map((request) => [request.id, request]));
  // There is nothing to show for a request whose table was deleted.
  return [...requests.values()].filter(({ table }) => table);
}
