/*
 * Creates the user's invitation link and its QR code, shares the link, and lists the perks that
 * are still ahead. Two tasks start when the modal opens: loading the perks, and waiting for the
 * sign-in before creating the link. Neither waits for the other, so each has its own loading
 * signal. The list of perks is computed from the store's offers and the user's invited friends,
 * and so updates when either changes.
 */
import { Component, DestroyRef, type OnInit, computed, inject, signal } from '@angular/core';
import type { User } from 'app/api/models/user';
import { signedInUser } from 'app/auth/signed-in-user';
import { UserService } from 'app/auth/user.service';
import { firstNotNull } from 'app/core/first-not-null';
import { injectRetry } from 'app/core/network/retry';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { ShareService } from 'app/core/utils/share.service';
import { currentOffers } from 'app/offers/availability/has-ended';
import { OffersSliderComponent } from 'app/offers/list/offers-slider.component';
import { OffersService } from 'app/offers/offers.service';
import { injectClose } from 'app/shared/close-modal';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { generateQRCode } from 'app/shared/qr-code';
import { SharedModule } from 'app/shared/shared.module';
import { nextPerks } from './next-perks';

/** Invites friends with a link or its QR code, and shows the next perks that the user gets when friends join. */
@Component({
  selector: 'share-signup-modal',
  imports: [SharedModule, ModalHeader, OffersSliderComponent],
  templateUrl: './share-signup.modal.html',
  styleUrl: './share-signup.modal.scss',
})
export class ShareSignupModalComponent implements OnInit {
  private readonly close = injectClose();
  private readonly page = inject(DestroyRef);
  private readonly perks = inject(OffersService);
  private readonly sharing = inject(ShareService);
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);

  protected readonly user = slot(this.store.object$('currentUser'));
  private readonly shareOffers = slot(this.store.list$('shareOffers'));
  /**
   * Undefined while the user or their list of invited friends is missing, in which case nextPerks
   * returns all perks. That differs from 0, which leaves out perks that need no friends.
   */
  protected readonly friends = computed(() => this.user()?.invitedUsers?.length);
  protected readonly offers = computed(() => nextPerks(currentOffers(this.shareOffers()?.items), this.friends()));
  protected readonly fetchingOffer = signal(true);
  private readonly retryLater = injectRetry(() => this.getNextOffer());

  private shareSignupLink: string | null | void = null;
  protected readonly shareQRCode = signal<string | null>(null);
  /**
   * Starts as true, so share() does nothing until the first attempt to create the link has ended.
   */
  protected readonly loading = signal(true);
  private isSharing = false;

  async ngOnInit(): Promise<void> {
    // Not awaited, so that the perks load even while the sign-in state is still unknown.
    void this.getNextOffer();
    // Waits until it is known whether the user is signed in. Null means not known yet, whereas
    // false is an answer and leads to closing the modal.
    const isSignedIn = await firstNotNull(this.store.key$('authenticated'));
    const user = isSignedIn && (await signedInUser(this.store));
    // The modal may have been closed during the waiting. Then there is nothing left to close, and
    // no link is needed.
    if (this.page.destroyed) return;
    if (!user) return void (await this.close());
    void this.users.readChanges();
    await this.createLink(user);
  }

  protected async share(): Promise<void> {
    const user = this.user();
    // Ignores taps while a link is being created or a share is in progress, so two shares can't
    // overlap.
    if (!user || this.loading() || this.isSharing) return;
    this.isSharing = true;
    if (!this.shareSignupLink) await this.createLink(user); // retries if creating the link has failed before
    const text = "Zelk Trovane's top 1% and rewards await you!";
    await this.sharing.share("You're invited!", text, this.shareSignupLink, user, 'INVITE');
    this.isSharing = false;
  }

  private async createLink(user: User): Promise<void> {
    this.loading.set(true);
    // A falsy result means that there is no link. The QR code is then left as it is, and the next
    // call of share() tries again.
    this.shareSignupLink = await this.sharing.generateShortLink('invite', user);
    if (this.shareSignupLink) this.shareQRCode.set(await generateQRCode(this.shareSignupLink, '#000000', '#ffffff'));
    // Also reached without a link, because share() would otherwise stay blocked and couldn't
    // retry.
    this.loading.set(false);
  }

  private async getNextOffer(): Promise<void> {
    // Offers that are already in the store are used without a new request.
    if (!this.shareOffers()) await this.perks.getShareSpecialOffers();
    // Ends the loading state even if no offers have arrived; the later attempt runs without
    // setting it again.
    this.fetchingOffer.set(false);
    if (!this.shareOffers()) this.retryLater();
  }
}
