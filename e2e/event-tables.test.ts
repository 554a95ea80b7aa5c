/*
 * Tests booking a table in the tables sheet, including what happens when the sheet and the backend
 * disagree. Two tests open the sheet directly with records read from the backend, and the third
 * reaches it through a link. A booking goes from the sheet's button to a confirmation. The first
 * and last tests then look at the stored requests or the number of calls, to see what was really
 * sent.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { changeRecord } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const modal = (selector: string) => app.page.locator(`ion-modal ${selector}`);
const alert = (header: string) => app.page.locator('ion-alert', { hasText: header });
const card = (title: string) => modal('table-card').filter({ hasText: title });

/**
 * Reads a model's records straight from the backend. `T` is the caller's claim about their shape,
 * and nothing checks it here.
 */
async function records<T>(model: string): Promise<T[]> {
  const stored = await fetch(`${app.backend.address}/test/records/${model}`);
  return (await stored.json()) as T[];
}

/**
 * Hands the sheet a copy of the event and its tables as they are stored now. Later changes in the
 * backend don't alter this copy.
 */
async function openTables(eventId: string): Promise<void> {
  const event = (await records<{ id: string }>('Event')).find(({ id }) => id === eventId);
  const tables = await records<{ eventId: string }>('BookableTable');
  const items = tables.filter((table) => table.eventId === eventId);
  await app.openModal('tables-modal', { event, tables: { items } }, 'large-overlay-modal');
}

test("requests an event's table once despite a lost response, and adds the event to the user's events", async () => {
  const { page } = app;
  const requestsFor = async (table: string) => {
    const requests = await records<{ tableId: string; status: string }>('TableBookingRequest');
    return requests.filter(({ tableId }) => tableId === table).map(({ status }) => status);
  };
  const book = () => modal('table-card').getByRole('button', { name: 'Book' });
  await page.goto('/tabs?user=ann');
  await openTables('event-gin-ink');
  // Booking depends on who is signed in, so the user has to be loaded before the click.
  await page.waitForFunction(`store.getObject('currentUser')`);
  await modal('table-card').getByText('1 Table Available').waitFor();
  // The lost response and the double click are two chances of a duplicate. A single `PENDING`
  // request must be stored in the end.
  await app.troubleNext('createTableBookingRequest', { answer: 'lost' });
  await book().dblclick();
  await alert('Request to book this table?').getByRole('button', { name: 'Okay' }).tap();
  await page.getByText('Request Sent').waitFor();
  await modal('tables-modal').waitFor({ state: 'detached' });
  deepEqual(await requestsFor('table-gin-ink-1'), ['PENDING']);
  await page.waitForFunction(`store.getList('userEvents')?.items.some(({ eventId }) => eventId === 'event-gin-ink')`);
  await modal('calendar-modal').getByRole('button', { name: 'Maybe Later' }).tap();
  await modal('calendar-modal').waitFor({ state: 'detached' });

  // A second attempt gets past the confirmation, but ends at the alert about the earlier booking,
  // and adds no request.
  await openTables('event-gin-ink');
  await book().tap();
  await alert('Request to book this table?').getByRole('button', { name: 'Okay' }).tap();
  await alert('You have already booked a table').getByRole('button', { name: 'Cancel' }).tap();
  await modal('tables-modal').waitFor({ state: 'detached' });
  deepEqual(await requestsFor('table-gin-ink-1'), ['PENDING']);
});

test('shows the tables of an event again after a guest signs up to book one', async () => {
  const { page } = app;
  await page.goto('/tabs');
  await openTables('event-disco-for-beginners');
  equal(await card('Balcony booth').getByRole('button', { name: 'SOLD OUT' }).isDisabled(), true);
  const sofa = card('Sofa by the dance floor');
  await sofa.getByRole('button', { name: 'Table Disclaimer' }).tap();
  await alert('The table is yours until').getByRole('button', { name: 'OK' }).tap();
  await sofa.getByRole('button', { name: 'Book' }).tap();
  // The sheet may still be sliding in, and a tap would miss its button. A dispatched click event needs no position.
  await modal('app-signup').getByRole('button', { name: 'Close' }).dispatchEvent('click');
  await modal('app-signup').waitFor({ state: 'detached' });
  // Closing the sign-up must leave the tables usable, so the same button is tapped again.
  await sofa.getByRole('button', { name: 'Book' }).tap();
  await app.signIn('dora');
  await page.getByRole('button', { name: 'Next', exact: true }).tap();
  await page.getByRole('checkbox', { name: 'I agree' }).tap();
  await page.getByRole('button', { name: 'Finish', exact: true }).tap();
  // The test doesn't open the tables again here. The app has to bring them back after the sign-up.
  await sofa.getByRole('button', { name: 'Book' }).tap();
  await alert('Request to book this table?').waitFor();
});

test('sends no request for a table that was sold out meanwhile, and updates the list', async () => {
  const { page } = app;
  // Calls from earlier tests may be in this count, so it is the starting point for the comparison
  // at the end.
  const before = await app.callsOf('createTableBookingRequest');
  await page.goto('/event/event-disco-for-beginners/DEFAULT?user=noa&feature=tables');
  const sofa = card('Sofa by the dance floor');
  await sofa.getByRole('button', { name: 'Book' }).tap();
  // The change falls between the tap on "Book" and the confirmation, so the sheet was still
  // offering the table when the user chose it.
  await changeRecord(app.backend, 'BookableTable', 'table-disco-for-beginners-1', { tablesBooked: 4 });
  await alert('Request to book this table?').getByRole('button', { name: 'Okay' }).tap();
  await modal('name-modal').getByRole('button', { name: 'Not now' }).tap();
  await page.getByText('Somebody else has just got this table').waitFor();
  equal(await sofa.getByRole('button', { name: 'SOLD OUT' }).isDisabled(), true);
  equal(await app.callsOf('createTableBookingRequest'), before);
});
