import type { Context } from '../../graphql/resolver.ts';
import type { StoredRecord } from '../../record-store.ts';

interface VenueConfig {
  bookingConfig?: { canAutoBook?: boolean };
}

export const operations = {
  /** A booking stands at once where the venue books by itself; others wait for the venue's answer. */
  createBookings(_args: unknown, { store }: Context, standard: () => unknown): StoredRecord {
    const booking = standard() as StoredRecord;
    const config = store.get('Entity', booking.entityId)?.config as VenueConfig | undefined;
    return store.put('Bookings', { ...booking, status: config?.bookingConfig?.canAutoBook ? 'ACTIVE' : 'PENDING' });
  },
};
