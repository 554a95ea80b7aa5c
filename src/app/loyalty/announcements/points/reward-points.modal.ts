/*
 * Celebrates points that a business has given, and leads on to the loyalty card. The texts take
 * their values from `gift`, which combines the formatted points with `sender`. ngOnInit fills
 * `sender` once, from the input, from the fetched card or from a fixed name, in that order.
 */
import { formatNumber } from '@angular/common';
import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { orNull } from 'app/api/error-type';
import { LoyaltyService } from 'app/loyalty/loyalty.service';
import { injectClose } from 'app/shared/close-modal';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { isMotionReduced } from 'app/shared/reduced-motion';
import { SharedModule } from 'app/shared/shared.module';

const celebrations = ['assets/gif/celebrate-1.gif', 'assets/gif/celebrate-2.gif', 'assets/gif/celebrate-3.gif'];

/** Shows how many points a business has given to the user. */
@Component({
  selector: 'reward-points-modal',
  imports: [SharedModule, ModalHeader],
  templateUrl: './reward-points.modal.html',
  styleUrl: '../../../shared/modals/moment.scss',
})
export class RewardPointsModalComponent implements OnInit {
  private readonly loyalty = inject(LoyaltyService);
  private readonly navigation = inject(NavController);
  private readonly close = injectClose();

  /**
   * May be a string. '1500' and 1500 both appear as '1,500', while a text that isn't a number is
   * shown as it is.
   */
  readonly points = input<number | string>();
  /** If missing, the business's name is loaded with the loyalty card. */
  readonly businessName = input<string>();
  readonly loyaltyCardId = input<string>();
  readonly message = input<string>();
  /** The storage key of the business's logo. */
  readonly logo = input<string>();

  /**
   * Picked once for each modal, so the picture doesn't change while it is open. A random value of
   * 0.7 gives floor(2.1) = 2, the last of the three entries; the factor 3 must match the length of
   * the list.
   */
  protected readonly celebration = isMotionReduced() ? null : celebrations[Math.floor(Math.random() * 3)];
  /**
   * Empty until ngOnInit has finished, which includes the request for the card if one is needed.
   */
  protected readonly sender = signal('');
  /** Values for the placeholders in the translated texts. The number of points may be missing. */
  protected readonly gift = computed(() => ({
    points: Number(this.points()) ? formatNumber(Number(this.points()), 'en') : (this.points() ?? ''),
    businessName: this.sender(),
  }));

  /**
   * Converts first, so that the string '1' counts as one point too.
   */
  protected readonly isOne = computed(() => Number(this.points()) === 1);

  async ngOnInit(): Promise<void> {
    const id = this.loyaltyCardId();
    // The request is made only if the name is missing and there is a card to ask for.
    const card = !this.businessName() && id ? orNull(await this.loyalty.fetchLoyaltyCard(id)) : null;
    this.sender.set(this.businessName() || card?.publisher?.businessName || 'Zelk Trovane');
  }

  protected async go(): Promise<void> {
    if (!(await this.close())) return;
    const id = this.loyaltyCardId();
    // Without a card id, the route is just `loyalty`.
    void this.navigation.navigateForward(id ? ['loyalty', id] : ['loyalty']);
  }
}
