import type { Entity } from 'app/api/models/entity';

/** Whether a venue takes its bookings elsewhere than in this app. */
export function hasOutsideProvider({ config }: Entity): boolean {
  const provider = config?.bookingConfig?.bookingProvider;
  return !!provider && provider !== 'EMAIL' && provider !== 'ZELK';
}
