import { Component, input, output, signal } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** What becomes of an order: its tickets are being made, are there, or take their time. */
@Component({
  selector: 'purchase-outcome',
  imports: [SharedModule],
  templateUrl: './purchase-outcome.component.html',
  styleUrl: './purchase-outcome.component.scss',
  host: { class: 'centered-look' },
})
export class PurchaseOutcome {
  readonly view = input.required<'CREATING' | 'SUCCESS' | 'FAILED'>();
  /** The reference of a payment. */
  readonly paymentIntentId = input<string | null>();

  readonly goToTickets = output();
  readonly share = output();

  protected readonly isLeaving = signal(false);

  protected leave(): void {
    if (this.isLeaving()) return;
    this.isLeaving.set(true);
    this.goToTickets.emit();
  }
}
