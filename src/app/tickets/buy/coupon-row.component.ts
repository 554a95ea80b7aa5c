import { Component, ElementRef, afterRenderEffect, input, model, output, viewChild } from '@angular/core';
import type { Coupon } from 'app/api/models/ticket';
import { hearSteps } from 'app/shared/hear-steps';
import { SharedModule } from 'app/shared/shared.module';

/** The field for a discount code. Shows the code once it has been accepted. */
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
  /** The typed code. The parent can bind it, so that the code isn't lost while this row is hidden. */
  readonly couponCode = model('');
  readonly appliedCoupon = input<Coupon | null>();
  /** Whether the code is being checked. */
  readonly submittingCoupon = input(false);
  /** The reason why the code isn't accepted. */
  readonly problem = input<string>();

  readonly submitCouponCode = output();
  readonly removeCoupon = output();

  private readonly notice = viewChild<ElementRef<HTMLElement>>('notice');

  constructor() {
    hearSteps(() => this.appliedCoupon()?.code ?? '', 'strong, form');
    // The error message may be below the visible part of the form: scroll to it.
    afterRenderEffect(() => this.notice()?.nativeElement.scrollIntoView({ block: 'nearest' }));
  }
}
