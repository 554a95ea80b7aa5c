import { formatNumber } from '@angular/common';
import { Component, DestroyRef, computed, inject, input, signal } from '@angular/core';
import { orNull } from 'app/api/error-type';
import type { CardTransactions } from 'app/api/models/card-transaction';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { injectClose } from 'app/shared/close-modal';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { CardTransactionsService } from '../card-transactions.service';
import { isPointsSpend, placeOf } from '../transaction-place';

/** Shows a transaction: a payment with the points that it has earned, or points that were spent. */
@Component({
  selector: 'transaction-details-modal',
  imports: [SharedModule, ModalHeader],
  templateUrl: './transaction-details.modal.html',
  styleUrls: ['../../../shared/modals/moment.scss', './transaction-details.modal.scss'],
})
export class TransactionDetailsModalComponent {
  private readonly close = injectClose();
  private readonly destroyRef = inject(DestroyRef);
  private readonly feedback = inject(FeedbackService);
  private readonly transactions = inject(CardTransactionsService);

  readonly transaction = input<CardTransactions>();
  /** The id of the transaction to load, if `transaction` isn't given. */
  readonly transactionId = input<string>();

  private readonly found = signal<CardTransactions | null>(null);
  protected readonly shown = computed(() => this.transaction() ?? this.found());
  protected readonly isSpent = computed(() => isPointsSpend(this.shown()!));
  /** Values for the placeholders in the translated texts. A payment earns one point per unit of its currency. */
  protected readonly facts = computed(() => {
    const { amount, currency, brand } = this.shown()!;
    return {
      amount: amount ?? 0,
      currency: currency ?? '',
      points: formatNumber(amount ?? 0, 'en', '1.0-0'),
      entity: placeOf(this.shown()!) ?? 'Zelk Trovane',
      business: brand?.name || 'Zelk Trovane',
    };
  });

  /**
   * Loads the transaction when the modal opens, not earlier: if the transaction doesn't exist, the modal has to be
   * closed, and only an open modal can be closed.
   */
  ionViewWillEnter(): void {
    if (!this.transaction()) void this.find();
  }

  private async find(): Promise<void> {
    const id = this.transactionId();
    const transaction = id ? orNull(await this.transactions.getTransaction(id)) : null;
    if (this.destroyRef.destroyed) return;
    this.found.set(transaction);
    if (transaction) return;
    void this.feedback.showToast(translate('TOAST.TRANSACTIONS.notFound'), { duration: 2000 });
    void this.close();
  }
}
