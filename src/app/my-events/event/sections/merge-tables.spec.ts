/*
 * Checks how saved and loaded table requests are combined: which copy wins, what is kept and what
 * is dropped.
 */
import type { TableBookingRequest } from 'app/api/models/booking';
import { mergeTables } from './merge-tables';

const table = { title: 'Picnic deck' };
/**
 * Has the same id as the confirmed request below, so the two are copies of one request that differ
 * only in status.
 */
const enquiry: TableBookingRequest = { id: 'deck', status: 'PENDING', table };
const confirmed: TableBookingRequest = { id: 'deck', status: 'ACTIVE', table };
const other: TableBookingRequest = { id: 'sofa', status: 'PENDING', table };

it.each<{ name: string; known: TableBookingRequest[]; answer: TableBookingRequest[]; shown: TableBookingRequest[] }>([
  {
    name: 'takes the new status of a request',
    known: [enquiry, other],
    answer: [confirmed],
    shown: [confirmed, other],
  },
  { name: 'adds a new request', known: [enquiry], answer: [other], shown: [enquiry, other] },
  { name: 'keeps requests if the response is empty', known: [enquiry], answer: [], shown: [enquiry] },
  {
    name: 'removes a request for a deleted table',
    known: [enquiry],
    answer: [{ ...confirmed, table: null }],
    shown: [],
  },
])('mergeTables $name', ({ known, answer, shown }) => {
  // The order is compared too: a replaced request keeps its old place and a new one goes to the
  // end.
  expect(mergeTables(known, answer)).toEqual(shown);
});
