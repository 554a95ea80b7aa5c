/*
 * Runs the payment modal through a failed load and a second, successful one. The mocked service
 * answers 'NETWORK' first and a transaction of 20 points after that, and the store's offline flag
 * triggers the retry.
 */
import { TestBed } from '@angular/core/testing';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import { CardTransactionsService } from 'app/loyalty/transactions/card-transactions.service';
import { PushTransactionModalComponent } from './push-transaction.modal';

setIcons();

it('loads a payment again when the connection is back', async () => {
  const getTransaction = vi.fn().mockResolvedValueOnce('NETWORK').mockResolvedValue({ amount: 20 });
  TestBed.configureTestingModule({ providers: [{ provide: CardTransactionsService, useValue: { getTransaction } }] });
  const fixture = TestBed.createComponent(PushTransactionModalComponent);
  const element = fixture.nativeElement as HTMLElement;
  fixture.componentRef.setInput('transactionId', '42');
  // Called by hand, as no Ionic navigation runs here. The id must be set before: without one, the
  // modal would show a toast and close.
  fixture.componentInstance.ionViewWillEnter();
  await vi.waitFor(() => expect(element.querySelector('error-type')).not.toBeNull());

  const store = TestBed.inject(StoreService);
  // Going offline and online again plays the return of the connection that the modal's retry waits
  // for.
  store.setKey('isOffline', true);
  store.setKey('isOffline', false);
  await vi.waitFor(() => expect(element.textContent).toContain('You just earned 20 Zelk Points'));
});
