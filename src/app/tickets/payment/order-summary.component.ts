/*
 * Renders the order as a list: a row for each chosen ticket type, a row for the coupon if there is
 * one, and a row for the booking fee. The amounts come in two units. Ticket prices go to the pipe
 * as they are, so 2 tickets at 50 show 100, whereas the fee is divided by 100 first, so 830 shows
 * 8.30.
 */
import { Component, input } from '@angular/core';
import type { Currency } from 'app/api/models/price';
import type { Coupon } from 'app/api/models/ticket';
import { AmountPipe } from 'app/shared/pipes/amount.pipe';
import { SharedModule } from 'app/shared/shared.module';
import type { TicketTypeWithChoice } from '../ticket-choice';

/** Lists what the buyer pays for. */
@Component({
  selector: 'order-summary',
  imports: [SharedModule, AmountPipe],
  template: `
    <ul>
      @for (type of types(); track type.id) {
        <li>
          <ion-icon name="ticket-outline" aria-hidden="true" />
          <span>{{ (type.title || ('TICKETS.generalAdmission' | translate)) + ' x ' + type.quantitySelected }}</span>
          <span>{{
            type.price ? (type.price * type.quantitySelected | amount: currency()) : ('COMMON.free' | translate)
          }}</span>
        </li>
      }
      @if (coupon(); as coupon) {
        <li>
          <ion-icon name="pricetag-outline" aria-hidden="true" />
          <span>{{ 'PAYMENT.coupon' | translate: { code: coupon.code } }}</span>
          <span>
            -
            {{
              coupon.discountType === 'PERCENT'
                ? coupon.discountAmount + '%'
                : ((coupon.discountAmount ?? 0) / 100 | amount: currency())
            }}
          </span>
        </li>
      }
      <li class="muted">
        <span>{{ 'PAYMENT.bookingFee' | translate }}</span>
        <span>{{ fee() / 100 | amount: currency() }}</span>
      </li>
    </ul>
  `,
  styleUrl: './order-summary.component.scss',
  host: { class: 'raised' },
})
export class OrderSummary {
  /** The chosen ticket types. */
  readonly types = input.required<TicketTypeWithChoice[]>();
  /**
   * Without a coupon, its row is left out. The amount of a 'PERCENT' coupon is shown as it is,
   * while that of another coupon is in the currency's smallest unit: 500 shows 5, and a missing
   * amount counts as 0.
   */
  readonly coupon = input<Coupon | null>();
  /** The booking fee, in the currency's smallest unit. */
  readonly fee = input.required<number>();
  readonly currency = input<Currency | null>();
}
