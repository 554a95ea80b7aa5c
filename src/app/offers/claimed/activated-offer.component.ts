import { Component, DestroyRef, computed, inject, input, signal } from '@angular/core';
import type { ClaimedOffer } from 'app/api/models/offer';
import { serverTime } from 'app/api/server-clock';
import { SharedModule } from 'app/shared/shared.module';
import { isBookable } from '../is-bookable';
import { claimState, timeLeft } from './showing-time';

/**
 * Shows the venue's staff how long a redeemed offer is still valid, or that it has expired. The text is large enough to
 * read at arm's length in a dark bar.
 */
@Component({
  selector: 'activated-offer',
  imports: [SharedModule],
  template: `
    @let venue = claim().entity?.title || claim().publisher?.businessName;
    @if (isBookable()) {
      <strong>{{ 'OFFERS.makeBooking' | translate }}</strong>
      <p role="alert">{{ 'LOYALTY.bookMessage' | translate: { venue } }}</p>
    } @else if (isVoid()) {
      <ion-icon name="close-circle" aria-hidden="true" />
      <strong>{{ 'LOYALTY.inactiveStaffTitle' | translate }}</strong>
      <p role="alert">{{ 'LOYALTY.inactiveStaffMessage' | translate }}</p>
    } @else {
      <strong class="time" role="timer">{{ timeLeft() }}</strong>
      <p role="alert">{{ 'LOYALTY.staffMessage' | translate }}</p>
    }
  `,
  styleUrl: './activated-offer.component.scss',
  host: { '[class.void]': 'isVoid() && !isBookable()' },
})
export class ActivatedOffer {
  readonly claim = input.required<ClaimedOffer>();

  private readonly now = signal(serverTime());

  protected readonly isBookable = computed(() => isBookable(this.claim().offer));
  protected readonly isVoid = computed(() => claimState(this.claim()) === 'void');
  protected readonly timeLeft = computed(() => timeLeft(this.claim().activated!, this.now()));

  constructor() {
    // Update four times a second, so that the countdown doesn't skip a second.
    const clock = setInterval(() => this.now.set(serverTime()), 250);
    inject(DestroyRef).onDestroy(() => clearInterval(clock));
  }
}
