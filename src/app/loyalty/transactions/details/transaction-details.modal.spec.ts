/*
 * Opens the details modal with a fake transactions service and compares its sentence with the
 * expected text. One table passes the transaction itself, so nothing may be loaded; the other
 * passes only an id, so the answer of `getTransaction` decides between a text and closing with a
 * toast. Both go through `open`, which takes Ionic's part by calling the lifecycle hook.
 */
import { TestBed } from '@angular/core/testing';
import type { CardTransactions } from 'app/api/models/card-transaction';
import { setIcons } from 'app/core/icons';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { CardTransactionsService } from '../card-transactions.service';
import { TransactionDetailsModalComponent } from './transaction-details.modal';

setIcons();

const feedback = { showToast: vi.fn() };
const dismiss = vi.fn();
const getTransaction = vi.fn();

async function open(inputs: { transaction?: CardTransactions; transactionId?: string }): Promise<string> {
  TestBed.configureTestingModule({
    providers: [
      { provide: FeedbackService, useValue: feedback },
      { provide: CardTransactionsService, useValue: { getTransaction } },
    ],
  });
  const fixture = TestBed.createComponent(TransactionDetailsModalComponent);
  // The tests count the closing of the modal through this parent, a plain `ion-modal` element
  // whose `dismiss` is the mock.
  Object.assign(document.createElement('ion-modal'), { dismiss }).append(fixture.nativeElement as HTMLElement);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  // TestBed doesn't call Ionic's hooks. The inputs have to be set before this call, because the
  // hook reads them to decide whether to load.
  fixture.componentInstance.ionViewWillEnter();
  // Lets the promise chain of `find` finish first, so that the view is checked with the loaded
  // transaction.
  await new Promise((resolve) => setTimeout(resolve));
  await fixture.whenStable();
  return (fixture.nativeElement as HTMLElement).querySelector('p:not(.muted)')?.textContent ?? '';
}

// The tests share the mocks and expect exact counts of calls, such as 0 or 1 for `dismiss`.
beforeEach(() => vi.resetAllMocks());

// 1412.5 is rounded to 1,413 points, and 1.2 to 1, which needs the singular "Point".
it.each<{ name: string; transaction: CardTransactions; text: string }>([
  {
    name: 'points earned at a venue',
    transaction: { amount: 1412.5, currency: 'ZAR', entity: { title: 'Foxglove' }, brand: { name: 'Night Garden' } },
    text: 'For spending 1412.5ZAR at Foxglove, you have earned 1,413 Zelk Trovane Reward Points with them.',
  },
  {
    name: 'points earned without a known venue',
    transaction: { amount: 20, brand: { name: 'Night Garden' } },
    text: 'For spending 20 at Night Garden, you have earned 20 Zelk Trovane Reward Points with them.',
  },
  {
    name: 'a single point',
    transaction: { amount: 1.2, currency: 'ZAR', entity: { title: 'Foxglove' } },
    text: 'For spending 1.2ZAR at Foxglove, you have earned 1 Zelk Trovane Reward Point with them.',
  },
  {
    name: 'spent points',
    transaction: { type: 'POINTS_SPEND', amount: 150 },
    text: 'You spent 150 of your loyalty points with Zelk Trovane.',
  },
])('explains $name', async ({ transaction, text }) => {
  expect(await open({ transaction })).toBe(text);
  expect(getTransaction).not.toHaveBeenCalled();
});

it.each([
  {
    name: 'loads the transaction',
    answer: { amount: 20, currency: 'ZAR', entity: { title: 'Foxglove' } },
    text: 'For spending 20ZAR at Foxglove, you have earned 20 Zelk Trovane Reward Points with them.',
  },
  { name: 'closes with a toast if it is missing', answer: null, text: '' },
  { name: 'closes with a toast if it fails to load', answer: 'NETWORK', text: '' },
])('given only an id, $name', async ({ answer, text }) => {
  getTransaction.mockResolvedValue(answer);
  expect(await open({ transactionId: '42' })).toBe(text);
  expect(dismiss.mock.calls.length).toBe(text ? 0 : 1);
  expect(feedback.showToast.mock.calls.length).toBe(text ? 0 : 1);
});
