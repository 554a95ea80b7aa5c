/*
 * Shows a loyalty card in a modal and leads from there to the card's own page. Nothing is
 * displayed from the inputs directly: ionViewDidEnter picks or fetches the card and puts it into
 * the `card` signal. The configuration, tier, colours and benefits are all computed from that
 * signal, so they follow once it is set. If there is no card to show, the modal closes itself.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { faceColours } from 'app/loyalty/card-colours';
import { CardFaceComponent } from 'app/loyalty/card-face/card-face.component';
import { LoyaltyService } from 'app/loyalty/loyalty.service';
import { tierStanding } from 'app/loyalty/tier-standing';
import { injectClose } from 'app/shared/close-modal';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

/** A loyalty card that the user can show to others, with the benefits of its tier. */
@Component({
  selector: 'virtual-loyalty-card-modal',
  imports: [SharedModule, CardFaceComponent, ModalHeader],
  templateUrl: './virtual-loyalty-card.modal.html',
  styleUrl: './virtual-loyalty-card.modal.scss',
})
export class VirtualLoyaltyCardModalComponent {
  private readonly loyalty = inject(LoyaltyService);
  private readonly navigation = inject(NavController);
  private readonly close = injectClose();

  readonly loyaltyCard = input<LoyaltyCard>();
  /** The id of the card to load, if `loyaltyCard` isn't given. */
  readonly id = input<string>();
  readonly showBackButton = input(false);

  protected readonly user = slot(inject(StoreService).object$('currentUser'));
  /**
   * Null until ionViewDidEnter has finished. The computed values below must therefore cope with a
   * missing card.
   */
  protected readonly card = signal<LoyaltyCard | null>(null);
  protected readonly config = computed(() => this.card()?.publisher?.config?.loyaltyConfig);
  /**
   * tierStanding needs an object, so an empty one stands in until the card is there.
   */
  protected readonly tier = computed(() => tierStanding(this.card() ?? {}).currentTier);
  protected readonly colours = computed(() => faceColours(this.config(), this.tier()));
  protected readonly benefits = computed(() => this.tier()?.benefits ?? []);

  /** Loads the card after the modal has slid in. Otherwise the animation would stutter. */
  async ionViewDidEnter(): Promise<void> {
    const id = this.id();
    // An `id` takes precedence: if both inputs are set, the card is fetched and `loyaltyCard` is
    // ignored.
    const card = id ? await this.loyalty.fetchLoyaltyCardOnly(id) : this.loyaltyCard();
    if (card) this.card.set(card);
    else await this.close();
  }

  protected async goToLoyalty(): Promise<void> {
    if (!(await this.close())) return;
    // If the modal was opened with `loyaltyCard` alone, `id` is undefined and the route takes the
    // id of the card shown.
    void this.navigation.navigateForward(['loyalty', this.id() ?? this.card()?.id]);
  }
}
