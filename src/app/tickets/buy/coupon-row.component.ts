import { Component, input, output } from '@angular/core';
import type { Coupon } from 'app/api/models/ticket';

/** Where a discount code is typed, and stands once it counts. */
@Component({ selector: 'coupon-row', template: '' })
export class CouponRow {
  readonly appliedCoupon = input<Coupon | null>();
  /** The code is being looked up. */
  readonly submittingCoupon = input(false);
  readonly couponNotFound = input(false);

  readonly submitCouponCode = output<string>();
  readonly removeCoupon = output();
}
