import { Component, computed, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import type { User } from 'app/api/models/user';
import { SharedModule } from 'app/shared/shared.module';
import { CardFaceComponent } from '../card-face/card-face.component';
import { tierStanding } from '../tier-standing';

/** A loyalty card with its points, its owner and the tier that they have reached. */
@Component({
  selector: 'balance-card',
  imports: [SharedModule, CardFaceComponent],
  templateUrl: './balance-card.component.html',
  styleUrl: './balance-card.component.scss',
})
export class BalanceCard {
  private readonly navigation = inject(NavController);

  readonly card = input.required<LoyaltyCard>();
  readonly owner = input.required<User>();

  protected readonly tier = computed(() => tierStanding(this.card()).currentTier);

  protected openTransactions(): void {
    void this.navigation.navigateForward(['user-transactions', 'publisher', this.card().publisher?.id]);
  }
}
