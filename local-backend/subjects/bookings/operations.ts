import type { Context } from '../../graphql/resolver.ts';
import type { RecordStore, StoredRecord } from '../../record-store.ts';
import { sendPush } from '../push/sent-pushes.ts';

interface Answer {
  status: 'ACTIVE' | 'INACTIVE';
  venueNotes?: string;
}

interface VenueConfig {
  bookingConfig?: { type?: string; canAutoBook?: boolean };
}

export const operations = {
  /**
   * Confirms the booking immediately if the venue accepts bookings automatically. Otherwise, the booking is pending
   * until the venue answers.
   */
  createBookings(_args: unknown, { store }: Context, standard: () => unknown): StoredRecord {
    const booking = standard() as StoredRecord;
    const venue = store.get('Entity', booking.entityId);
    const config = venue?.config as VenueConfig | undefined;
    const answer = venue?.bookingAnswer as Answer | undefined;
    if (answer) store.later(() => answerFor(store, booking.id, answer), 5);
    const { type, canAutoBook } = config?.bookingConfig ?? {};
    // At venues where users book a specific table, a booking without a table is never confirmed automatically.
    const isCertain = canAutoBook && (type !== 'BOOKING' || booking.tableId !== 'na');
    return store.put('Bookings', { ...booking, status: isCertain ? 'ACTIVE' : 'PENDING' });
  },
};

/** Saves the venue's answer and sends it as a push, unless the user has deleted the booking. */
function answerFor(store: RecordStore, id: string, answer: Answer): void {
  const booking = store.get('Bookings', id);
  if (!booking) return;
  store.put('Bookings', { ...booking, ...answer, updatedAt: Date.now() });
  const title = String(booking.entityTitle);
  sendPush(store, booking.userId, {
    title,
    body: answer.venueNotes ?? `Your table is booked. See you on ${booking.dateString}!`,
    route: ['tabs', 'tabs', 'account', 'bookings', answer.status === 'ACTIVE' ? 'ACTIVE' : 'PENDING'],
    extra: { type: 'booking', id, title },
  });
}
