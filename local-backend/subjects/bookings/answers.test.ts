/*
 * Creates one booking at each of four demo venues, as Ann, and checks in the store how the backend
 * answered for the venue. The tests need the demo data, whose venues determine the expected
 * status.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { send } from '../../app-documents.ts';
import { accessToken, startForTest, storedRecords } from '../../test-support.ts';
import { ann } from '../users/demo-accounts.ts';

const backend = await startForTest();
const token = await accessToken(backend, 'ann');

test('a new booking is pending, confirmed or declined, depending on the venue', async () => {
  const cases = [
    ['bar-nocturne', 'PENDING'],
    ['copper-fern', 'ACTIVE'],
    ['tall-story', 'ACTIVE'],
    ['the-understudy', 'INACTIVE'],
  ];
  for (const [venue, status] of cases) {
    const input = { id: `at-${venue}`, userId: ann.id, entityId: `venue-${venue}`, owners: ['ann', venue] };
    await send(backend, 'createBookingsMutation', { input }, token);
    // Reads the stored record, not the mutation's reply.
    const booking = (await storedRecords(backend, 'Bookings')).find(({ id }) => id === input.id);
    assert.equal(booking.status, status, venue);
    // Only a declined booking comes with a note from the venue.
    assert.equal(!!booking.venueNotes, status === 'INACTIVE', venue);
  }
});
