import { Component, input } from '@angular/core';
import type { CardTransactions } from 'app/api/models/card-transaction';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

/** What a payment has earned, or what points were spent on. */
@Component({
  selector: 'transaction-details-modal',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header title="" />
    <ion-content />
  `,
})
export class TransactionDetailsModalComponent {
  readonly transaction = input<CardTransactions>();
  /** In place of the transaction, which is then read. */
  readonly transactionId = input<string>();
}
