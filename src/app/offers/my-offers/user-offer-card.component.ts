import { Component, input, output } from '@angular/core';
import type { ClaimedOffer } from 'app/api/models/offer';
import { RemovableRow } from 'app/shared/lists/removable-row.component';
import { SharedModule } from 'app/shared/shared.module';

/** A row in the list of claimed offers. A check mark shows that the offer is redeemed. */
@Component({
  selector: 'user-offer-card',
  imports: [SharedModule, RemovableRow],
  templateUrl: './user-offer-card.component.html',
  styleUrls: ['../../shared/lists/row.scss', './user-offer-card.component.scss'],
})
export class UserOfferCardComponent {
  readonly userOffer = input.required<ClaimedOffer>();

  readonly opened = output();
  readonly removed = output();
}
