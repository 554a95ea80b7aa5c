import type { TableBookingRequest } from 'app/api/models/booking';
import { mergeTables } from './merge-tables';

const table = { title: 'Picnic deck' };
const enquiry: TableBookingRequest = { id: 'deck', status: 'PENDING', table };
const confirmed: TableBookingRequest = { id: 'deck', status: 'ACTIVE', table };
const other: TableBookingRequest = { id: 'sofa', status: 'PENDING', table };

it.each<{ name: string; known: TableBookingRequest[]; answer: TableBookingRequest[]; shown: TableBookingRequest[] }>([
  { name: 'one that was confirmed since', known: [enquiry, other], answer: [confirmed], shown: [confirmed, other] },
  { name: 'one that is new', known: [enquiry], answer: [other], shown: [enquiry, other] },
  { name: 'without an answer', known: [enquiry], answer: [], shown: [enquiry] },
  { name: 'one whose table is gone', known: [enquiry], answer: [{ ...confirmed, table: null }], shown: [] },
])('tables of an event: $name', ({ known, answer, shown }) => {
  expect(mergeTables(known, answer)).toEqual(shown);
});
