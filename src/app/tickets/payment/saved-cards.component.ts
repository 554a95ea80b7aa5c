import { Component, computed, input, output } from '@angular/core';
import { serverNow } from 'app/core/clock';
import { CardLogoPipe } from 'app/shared/pipes/card-logo.pipe';
import { SharedModule } from 'app/shared/shared.module';
import { isExpired } from './is-expired';
import type { PaymentMethod } from './payment-intent';

/** Lists the user's saved cards, each with a button that pays with it. Shows nothing if there are none. */
@Component({
  selector: 'zelk-stripe-payment-methods',
  imports: [SharedModule, CardLogoPipe],
  templateUrl: './saved-cards.component.html',
  styleUrls: ['../../shared/lists/payment-card.scss', './saved-cards.component.scss'],
})
export class SavedCards {
  /** The saved cards; null until they are loaded. */
  readonly cards = input.required<PaymentMethod[] | null>();
  /** The saved card that is being charged. */
  readonly chosen = input<PaymentMethod | null>();
  readonly disabled = input(false);

  readonly selectedCard = output<PaymentMethod>();

  /** The cards, the expired ones last. */
  protected readonly rows = computed(() => {
    const rows = this.cards()?.map((method) => ({ method, hasExpired: isExpired(method, serverNow()) }));
    return rows?.toSorted((one, other) => Number(one.hasExpired) - Number(other.hasExpired));
  });
}
