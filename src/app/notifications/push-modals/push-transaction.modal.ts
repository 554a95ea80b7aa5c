import { Component, input } from '@angular/core';

/** The points that a payment has brought. */
@Component({ selector: 'push-transaction-modal', template: '' })
export class PushTransactionModalComponent {
  readonly transactionId = input<string>();
  readonly message = input<string>();
  readonly cleared = input<boolean>();
}
