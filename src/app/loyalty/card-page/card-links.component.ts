/*
 * Offers the ways onward from a loyalty card. Updates and venues lead to other pages, the virtual
 * card and the tiers open in modals, and a choice of the rewards is left to the parent through an
 * output. Everything is read from the `card` input at the moment of the tap, apart from the
 * standing and the tiers, which are computed from it.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinkRow } from 'app/shared/lists/link-row.component';
import { SharedModule } from 'app/shared/shared.module';
import { environment } from 'environments/environment';
import { tierStanding } from '../tier-standing';

/**
 * Links from a loyalty card to its rewards, to the venues that give points, to the business's updates and to its tiers.
 * Also shows the progress to the next tier.
 */
@Component({
  selector: 'card-links',
  imports: [SharedModule, LinkRow],
  templateUrl: './card-links.component.html',
  styles: `
    ion-progress-bar {
      --background: var(--ion-border-color);

      height: 6px;
      margin-top: var(--zelk-space-2);
      border-radius: var(--zelk-radius-round);

      &::part(progress) {
        border-radius: inherit;
      }
    }
  `,
})
export class CardLinks {
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);

  readonly card = input.required<LoyaltyCard>();

  readonly rewardsSelected = output();

  protected readonly standing = computed(() => tierStanding(this.card()));
  /**
   * Falls back to an empty list if any part of the path is missing, so the template and the tiers
   * modal get an array in either case.
   */
  protected readonly tiers = computed(() => this.card().publisher?.config?.loyaltyConfig?.tiers ?? []);

  protected async openVenues(): Promise<void> {
    const venues = this.card().publisher?.entities?.items ?? [];
    // The list takes an array of images, so a venue with a logo gets one entry and a venue without
    // gets none. The prefix is the part of the address that the logos have in common.
    const venue = await this.feedback.openModal('list-modal', {
      list: venues.map(({ id, title, logo }) => ({ id, title, images: logo ? [logo] : [] })),
      title: translate('LOYALTY.venuesTitle'),
      size: 'SMALL',
      imagePrefix: `${environment.aws.s3Url}logo/100/`,
    });
    // The modal's result is the chosen venue. Without one, the user stays on the card.
    if (venue) void this.navigation.navigateForward(['place', venue.id]);
  }

  protected goToUpdates(): void {
    // The route expects the kind of sender before the id: a publisher with the id `bar` gives
    // `publisher-bar`.
    void this.navigation.navigateForward(['updates', `publisher-${this.card().publisher?.id}`]);
  }

  protected openVirtualLoyaltyCard(): void {
    // Hands over the card itself and no `id`, so that modal shows it without another request.
    void this.feedback.openModal('virtual-loyalty-card-modal', { loyaltyCard: this.card() });
  }

  protected openTiers(): void {
    const { currentTier } = this.standing();
    void this.feedback.openModal('loyalty-tiers-modal', { tiers: this.tiers(), currentTier });
  }
}
