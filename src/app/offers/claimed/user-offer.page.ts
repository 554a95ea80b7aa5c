import { Component, DestroyRef, type OnInit, computed, effect, inject, input, signal, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import { showSavedList } from 'app/auth/collections/saved-list';
import { userName } from 'app/auth/user-name';
import { serverNow } from 'app/core/clock';
import { listenTo } from 'app/core/event-bus.service';
import { translate } from 'app/core/language/texts';
import { injectRetry } from 'app/core/network/retry';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { CloseButton } from 'app/shared/buttons/close-button.component';
import { injectClose } from 'app/shared/close-modal';
import { hasPublicContact } from 'app/shared/contact/public-contact';
import { hearSteps } from 'app/shared/hear-steps';
import { injectReading } from 'app/shared/lists/reading';
import { injectOpenVenue } from 'app/shared/page/open-venue';
import { stackPage } from 'app/shared/page/stack-page';
import { SharedModule } from 'app/shared/shared.module';
import { offerAvailability } from '../availability/offer-availability';
import { ClaimedOffersService } from '../claimed-offers.service';
import { AvailableNext } from '../details/available-next.component';
import { contactAddress, howToUse } from '../details/how-to-use';
import { OfferHeader } from '../details/offer-header.component';
import { OfferSteps } from '../details/offer-steps.component';
import { OfferTimes } from '../details/offer-times.component';
import { OffersService, type VenuesForUse } from '../offers.service';
import { ownClaims } from '../own-claims';
import { ActivatedOffer } from './activated-offer.component';
import { claimState } from './showing-time';
import { SlideButtonComponent } from './slide-button.component';

/**
 * Shows one claimed offer: how and where to redeem it and, after that, the countdown for the staff. The result is
 * "OFFER_DELETED" if the user removes the offer.
 */
@Component({
  selector: 'user-offer-page',
  imports: [
    SharedModule,
    ActivatedOffer,
    AvailableNext,
    CloseButton,
    OfferHeader,
    OfferSteps,
    OfferTimes,
    SlideButtonComponent,
  ],
  templateUrl: './user-offer.page.html',
  styleUrls: ['../details/offer-text.scss', './user-offer.page.scss'],
})
export class UserOfferPage implements OnInit {
  private readonly claims = inject(ClaimedOffersService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);
  private readonly openVenue = injectOpenVenue();
  private readonly router = inject(Router);
  private readonly offers = inject(OffersService);
  private readonly close = injectClose();
  private readonly store = inject(StoreService);

  readonly userOffer = input<ClaimedOffer | null>();
  /** The id of the claimed offer to load, given instead of `userOffer`. */
  readonly id = input<string | null>();

  private readonly content = viewChild(IonContent);

  private readonly list = slot(this.store.list$('userOffers'));
  private readonly read = signal<ClaimedOffer | null>(null);
  /**
   * The claimed offer: the loaded record or, until it has loaded, the copy from the list. The offer counts as redeemed
   * if either of the two says so, because the other one is then out of date.
   */
  protected readonly claim = computed<ClaimedOffer | null>(() => {
    const listed = this.list()?.items.find(({ id }) => id === this.id());
    const claim = this.read() ?? listed;
    return claim ? { ...claim, activated: claim.activated ?? listed?.activated } : null;
  });
  /** The offer, with the venue and business where it can be redeemed. */
  protected readonly offer = computed<SpecialOffer>(() => {
    const { offer, entity, publisher } = this.claim()!;
    return { ...offer, entity, publisher };
  });
  protected readonly state = computed(() => claimState(this.claim()!));
  protected readonly needsCard = needsCard;
  /** Whether the user has the business's loyalty card; null until that is known. */
  protected readonly isMember = signal<boolean | null>(null);
  protected readonly venues = signal<VenuesForUse | null>(null);
  /** Whether the names of the venues take too long to load. The user can then redeem the offer without seeing them. */
  private readonly isLate = signal(false);
  /**
   * Whether the page has finished loading the venues and, if the offer requires one, the user's loyalty card. The page
   * stops waiting for the venues after two seconds.
   */
  protected readonly isChecked = computed(
    () => (!!this.venues() || this.isLate()) && (this.isMember() !== null || !needsCard(this.offer())),
  );
  /** The failure of the last attempt to load the details; null if there was none. */
  protected readonly failure = signal<ErrorType | null>(null);
  private readonly user = slot(this.store.object$('currentUser'));
  protected readonly owner = computed(() => userName(this.user() ?? {}));

  protected readonly steps = computed(() => [
    ...(this.isMember() === false ? [becomeMember(this.offer())] : []),
    ...howToUse(this.offer()),
  ]);
  protected readonly isAvailable = computed(() => offerAvailability(this.offer(), serverNow()).isAvailable);
  protected readonly canActivate = computed(() => this.isAvailable() && this.isChecked() && this.isMember() !== false);
  protected readonly canContact = computed(() => hasPublicContact(this.offer().entity ?? {}));
  protected readonly isSliding = signal(false);
  /** Whether the offer is being redeemed: the user has confirmed it, and the outcome is still unknown. */
  protected readonly isUsing = signal(false);
  private readonly left = new AbortController();

  /** Loads the details again after 3 to 6 seconds. The pause is short, because the user may be waiting at the till. */
  private readonly loadLater = injectRetry(() => this.load(), 3000, 6000);

  constructor() {
    // Move the focus only when the "Activate Now" button returns. The slide button takes the focus itself, and screen
    // readers announce the countdown as an alert.
    hearSteps(() => (this.isSliding() || this.claim()?.activated ? null : 'unused'));
    effect(() => {
      const claim = this.claim();
      if (claim?.activated) this.claims.forgetUse(claim);
    });
    const lookForCard = injectReading(() => this.lookForCard());
    listenTo('points:received', () => void lookForCard(true));
    const isShown = computed(() => !!this.claim());
    effect((onCleanup) => {
      if (!isShown()) return;
      const patience = setTimeout(() => this.isLate.set(true), longestWaitForVenues);
      onCleanup(() => clearTimeout(patience));
    });
  }

  async ngOnInit(): Promise<void> {
    const id = this.id();
    // The user closed this page while the offer was being redeemed, and has reopened it: wait for the outcome here.
    if (id && this.claims.isBeingUsed(id)) void this.use({ id });
    if (id) await showSavedList(this.store, 'userOffers', ownClaims.listed!);
    await this.load();
  }

  protected ionViewWillLeave(): void {
    this.left.abort();
  }

  /**
   * Redeems the offer after the user has moved the slide button. Then the countdown replaces the slide button. If the
   * offer wasn't redeemed, the "Activate Now" button returns instead.
   */
  protected async activate(): Promise<void> {
    const claim = this.claim()!;
    // Show the alert at once. If it appeared only after a slow request, the user might have opened another offer by
    // then, and confirm this one by mistake.
    if (await this.claims.isAtVenue(claim, this.venues())) await this.use(claim);
    this.isSliding.set(false);
  }

  protected async remove(): Promise<void> {
    if (await this.feedback.closeModal('OFFER_DELETED')) await this.claims.deleteClaimedOffer(this.claim()!);
  }

  protected async goToVenue(venue: Entity): Promise<void> {
    if (await this.feedback.closeModal()) await this.openVenue(venue, stackPage(this.router));
  }

  protected contactVenue(parent: Entity): void {
    void this.feedback.openModal('contact-modal', { parent, role: 'BUSINESS' }, 'auto-height ios-slide-modal');
  }

  protected contactToClaim(): void {
    void this.links.shareEmail({
      to: [contactAddress(this.offer())],
      subject: `Zelk Trovane Reward - ${this.claim()!.id}`,
      body: `I would like to claim my Zelk Trovane reward - ${this.offer().title}`,
      isHtml: false,
    });
  }

  private async use(claim: ClaimedOffer): Promise<void> {
    this.isUsing.set(true);
    const used = await this.claims.redeemOffer(claim, this.left.signal);
    this.isUsing.set(false);
    if (!used || this.left.signal.aborted) return;
    this.read.set(used);
    await this.content()?.scrollToTop(300);
  }

  /**
   * Loads the details of the claimed offer, and retries after a failure. Closes the page if the claimed offer was
   * deleted, or if loading failed and there is no copy in the list to show.
   */
  private async load(): Promise<void> {
    const failure = await this.check();
    if (this.destroyRef.destroyed) return;
    if (failure === 'GONE' || (failure && !this.claim())) {
      this.showFailure(failure);
      await this.close();
      return;
    }
    this.failure.set(failure);
    if (failure) this.loadLater(failure);
  }

  /**
   * Loads the claimed offer, its venues and whether the user has the loyalty card. Returns the failure, or null if
   * there was none.
   */
  private async check(): Promise<ErrorType | 'GONE' | null> {
    const id = this.id();
    const listed = this.claim();
    const readingMembership = listed && this.readMembership(listed);
    const claim = id ? await this.claims.getClaimedOffer(id) : this.userOffer();
    if (isFailure(claim)) return claim;
    if (!claim?.offer) return 'GONE';
    // If the page knows that the offer is redeemed, but the response says that it isn't, the response is stale.
    this.read.update((known) => (known?.activated && !claim.activated ? known : claim));
    const answers = await Promise.all([this.readVenues(claim.offer), readingMembership ?? this.readMembership(claim)]);
    return answers.find((failure) => !!failure) ?? null;
  }

  /**
   * Loads the venues where the offer can be redeemed. The page lists them, and an alert asks whether the user is there.
   */
  private async readVenues(offer: SpecialOffer): Promise<ErrorType | null> {
    const venues = await this.offers.getVenuesForUse(offer);
    if (isFailure(venues)) return venues;
    this.venues.set(venues);
    return null;
  }

  private async readMembership({ activated, offer, publisher, publisherId }: ClaimedOffer): Promise<ErrorType | null> {
    if (activated || !needsCard(offer!)) return null;
    const isMember = await this.claims.checkForLoyaltyCard((publisher?.id ?? publisherId)!);
    if (isFailure(isMember)) return isMember;
    // If the page knows that the user has the card, a response without the card is stale.
    this.isMember.update((known) => known || isMember);
    return null;
  }

  /** Looks for a missing loyalty card again: the user gets the card with their first payment. */
  private async lookForCard(): Promise<void> {
    const claim = this.claim();
    const failure = claim && !this.isMember() && (await this.readMembership(claim));
    if (failure) this.loadLater(failure);
  }

  private showFailure(failure: ErrorType | 'GONE'): void {
    const [message, header] =
      failure === ErrorType.NETWORK
        ? [translate('MODALS.networkMessage'), translate('MODALS.networkTitle')]
        : failure === 'GONE'
          ? [translate('OFFERS.gone'), translate('OFFERS.goneTitle')]
          : [translate('OFFERS.loadFailed'), translate('COMMON.ooops')];
    void this.feedback.showToast(message, { duration: 5000, header });
  }
}

const longestWaitForVenues = 2000;

/** Whether redeeming the offer requires the business's loyalty card. */
const needsCard = ({ type }: SpecialOffer) => type === 'REWARD' || type === 'NEW_CUSTOMER_REWARD';

function becomeMember({ entity, publisher }: SpecialOffer): string {
  return entity?.title
    ? translate('OFFERS.STEPS.buyAt', { venue: entity.title })
    : translate('OFFERS.STEPS.buyAtAny', { business: publisher?.businessName });
}
