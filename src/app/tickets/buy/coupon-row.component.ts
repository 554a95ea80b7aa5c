import { Component, ElementRef, afterRenderEffect, input, model, output, viewChild } from '@angular/core';
import type { Coupon } from 'app/api/models/ticket';
import { hearSteps } from 'app/shared/hear-steps';
import { SharedModule } from 'app/shared/shared.module';

/** Where a discount code is typed, and stands once it counts. */
@Component({
  selector: 'coupon-row',
  imports: [SharedModule],
  template: `
    @if (appliedCoupon(); as coupon) {
      <div class="applied">
        <ion-icon name="pricetag" aria-hidden="true" />
        <strong>{{ coupon.code }}</strong>
        <button
          type="button"
          [attr.aria-label]="'TICKETS.COUPON.remove' | translate: { code: coupon.code }"
          (click)="removeCoupon.emit()"
        >
          <ion-icon name="close" aria-hidden="true" />
        </button>
      </div>
    } @else {
      <form
        novalidate
        [attr.aria-label]="'TICKETS.COUPON.placeholder' | translate"
        (submit)="$event.preventDefault(); submitCouponCode.emit()"
      >
        <ion-input
          [attr.aria-label]="'TICKETS.COUPON.placeholder' | translate"
          [placeholder]="'TICKETS.COUPON.placeholder' | translate"
          autocapitalize="off"
          autocomplete="off"
          enterkeyhint="go"
          [disabled]="submittingCoupon()"
          [value]="couponCode()"
          (ionInput)="couponCode.set($event.detail.value ?? '')"
        />
        <ion-button type="submit" [color]="couponCode() ? 'dark' : 'light'" [disabled]="submittingCoupon()">
          @if (submittingCoupon()) {
            <ion-spinner [attr.aria-label]="'TICKETS.COUPON.looking' | translate" />
          } @else {
            {{ 'TICKETS.COUPON.apply' | translate }}
          }
        </ion-button>
      </form>
    }
    @if (problem()) {
      <p #notice role="alert">{{ problem() }}</p>
    }
  `,
  styleUrls: ['./field.scss', './coupon-row.component.scss'],
})
export class CouponRow {
  /** The typed code. A parent that binds it brings it back together with the row. */
  readonly couponCode = model('');
  readonly appliedCoupon = input<Coupon | null>();
  /** The code is being looked up. */
  readonly submittingCoupon = input(false);
  /** Why the code doesn't count. */
  readonly problem = input<string>();

  readonly submitCouponCode = output();
  readonly removeCoupon = output();

  private readonly notice = viewChild<ElementRef<HTMLElement>>('notice');

  constructor() {
    hearSteps(() => this.appliedCoupon()?.code ?? '', 'strong, form');
    // The row may stand at the very end of what is in view.
    afterRenderEffect(() => this.notice()?.nativeElement.scrollIntoView({ block: 'nearest' }));
  }
}
