import { formatNumber } from '@angular/common';
import { Component, DestroyRef, computed, inject, input, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { CardTransactions } from 'app/api/models/card-transaction';
import { getLoyaltyCardId } from 'app/api/models/loyalty-card-id';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { injectRetry } from 'app/core/network/retry';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { CardTransactionsService } from 'app/loyalty/transactions/card-transactions.service';
import { placeOf } from 'app/loyalty/transactions/transaction-place';
import { injectClose } from 'app/shared/close-modal';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';

/** Shows the points that the user has earned by a payment. */
@Component({
  selector: 'push-transaction-modal',
  imports: [SharedModule, ModalHeader, ErrorTypeComponent],
  templateUrl: './push-transaction.modal.html',
  styleUrls: ['../../shared/modals/moment.scss', './push-transaction.modal.scss'],
})
export class PushTransactionModalComponent {
  private readonly transactions = inject(CardTransactionsService);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  private readonly destroyRef = inject(DestroyRef);
  private readonly close = injectClose();

  readonly transactionId = input<string>();
  readonly message = input<string>();
  readonly cleared = input<boolean>();

  protected readonly transaction = signal<CardTransactions | null>(null);
  protected readonly failure = signal<ErrorType | null>(null);

  protected readonly points = computed(() => formatNumber(this.transaction()?.amount ?? 0, 'en', '1.0-0'));
  protected readonly payment = computed(() => {
    const transaction = this.transaction()!;
    const points = this.points();
    const entity = placeOf(transaction) ?? 'Zelk Trovane';
    return { amount: points, currency: transaction.currency ?? '', entity, points };
  });
  /**
   * Whether the payment hasn't cleared yet. Checks both the push and the loaded transaction, because the payment may
   * have cleared after the push was sent.
   */
  protected readonly isPending = computed(() => !this.cleared() && !this.transaction()?.cleared);
  protected readonly publisherId = computed(() => {
    const { brand, publisherId } = this.transaction() ?? {};
    return brand?.metadata?.publisherId ?? publisherId;
  });

  private readonly retryLater = injectRetry(() => this.failure() && this.load());

  /**
   * Loads the transaction as soon as the modal opens, but not earlier: if there is no transaction, the modal has to
   * close, which only works once it is open.
   */
  ionViewWillEnter(): void {
    void this.load();
  }

  protected readAgain(): void {
    this.failure.set(null);
    void this.load();
  }

  private async load(): Promise<void> {
    const id = this.transactionId();
    const answer = id ? await this.transactions.getTransaction(id) : null;
    // The user may have closed the modal, or a parallel retry may have loaded the transaction.
    if (this.destroyRef.destroyed || this.transaction()) return;
    if (isFailure(answer)) {
      this.failure.set(answer);
      this.retryLater(answer);
    } else if (answer) this.transaction.set(answer);
    else {
      void this.feedback.showToast(translate('TOAST.TRANSACTIONS.notFound'), { duration: 2000 });
      void this.close();
    }
  }

  protected async seeRewards(publisherId: string): Promise<void> {
    const user = await firstNotNull(this.store.object$('currentUser'));
    if (!(await this.close())) return;
    void this.navigation.navigateForward(['loyalty', getLoyaltyCardId(user.id!, publisherId)]);
  }
}
