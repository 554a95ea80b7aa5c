/*
 * Passes a required card and its owner to the template, and derives the owner's tier from the
 * card, so the tier follows whenever the parent sets another card.
 */
import { Component, computed, input, output } from '@angular/core';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import type { User } from 'app/api/models/user';
import { SharedModule } from 'app/shared/shared.module';
import { CardFaceComponent } from '../card-face/card-face.component';
import { tierStanding } from '../tier-standing';

/** A loyalty card with its points, its owner and the owner's tier. */
@Component({
  selector: 'balance-card',
  imports: [SharedModule, CardFaceComponent],
  templateUrl: './balance-card.component.html',
  styleUrl: './balance-card.component.scss',
})
export class BalanceCard {
  readonly card = input.required<LoyaltyCard>();
  readonly owner = input.required<User>();

  /**
   * Emits no value: the parent only learns that the pending entry was selected.
   */
  readonly pendingSelected = output();

  protected readonly tier = computed(() => tierStanding(this.card()).currentTier);
}
