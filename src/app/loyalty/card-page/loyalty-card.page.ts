import { Component, afterRenderEffect, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import type { RefresherCustomEvent } from '@ionic/angular';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import { getLoyaltyCardId } from 'app/api/models/loyalty-card-id';
import type { SpecialOffer } from 'app/api/models/offer';
import { showSavedList } from 'app/auth/collections/saved-list';
import { SessionService } from 'app/auth/session.service';
import { serverNow } from 'app/core/clock';
import { appReopened$ } from 'app/core/device/app';
import { listenTo } from 'app/core/event-bus.service';
import { firstContentShown } from 'app/core/first-content';
import { isNotNull } from 'app/core/is-not-null';
import { translate } from 'app/core/language/texts';
import { injectRetry } from 'app/core/network/retry';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ClaimedOffersService } from 'app/offers/claimed-offers.service';
import { OffersSliderComponent } from 'app/offers/list/offers-slider.component';
import { injectTidyAddress } from 'app/shared/page/tab-address';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { whenOnView } from 'app/shared/page/when-on-view';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { LoadingPageComponent } from 'app/shared/states/loading-page.component';
import { EMPTY, type Observable, Subject, delayWhen, filter, from, switchMap, take } from 'rxjs';
import { CelebrateComponent } from '../celebration/celebrate.component';
import { ClaimRewardService } from '../claim-reward.service';
import { LoyaltyService } from '../loyalty.service';
import { listedCards } from '../own-cards';
import { asShown } from '../shown-card';
import { BalanceCard } from './balance-card.component';
import { CardLinks } from './card-links.component';
import { CardNotificationsService } from './card-notifications.service';
import { CardOptions } from './card-options.component';
import { mapLoyaltyRewards, rewardNow } from './card-rewards';

const subscribeKey = 'subscribe-to-loyalty';

/** Shows one loyalty card with its points, its rewards and its options. */
@TrackViewEnter('LoyaltyCardPage')
@Component({
  selector: 'loyalty-card-page',
  imports: [
    SharedModule,
    BalanceCard,
    CardLinks,
    CardOptions,
    CelebrateComponent,
    EmojiStateComponent,
    ErrorTypeComponent,
    LoadingPageComponent,
    OffersSliderComponent,
    ZelkSectionComponent,
  ],
  templateUrl: './loyalty-card.page.html',
  styleUrl: './loyalty-card.page.scss',
})
export class LoyaltyCardPage {
  private readonly actionSheets = inject(ActionSheetController);
  private readonly claimedOffers = inject(ClaimedOffersService);
  private readonly claims = inject(ClaimRewardService);
  private readonly feedback = inject(FeedbackService);
  private readonly loyalty = inject(LoyaltyService);
  private readonly navigation = inject(NavController);
  private readonly notifications = inject(CardNotificationsService);
  private readonly route = inject(ActivatedRoute);
  private readonly store = inject(StoreService);
  protected readonly session = inject(SessionService);
  protected readonly signInFirst = inject(SignInFirstService);

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly user = slot(this.store.object$('currentUser'));
  private readonly id = computed(() => {
    const id = this.route.snapshot.paramMap.get('id')!;
    // A push to many users contains only the business's id. If a guest taps it, this page opens with that id. After the
    // sign-in, build the card's id from the ids of the user and the business.
    return id.includes('#') ? id : getLoyaltyCardId(this.user()?.id ?? '', id);
  });
  /** The loaded card. Null if the user has never had it, undefined before it has loaded or if it no longer exists. */
  protected readonly card = signal<LoyaltyCard | null | undefined>(undefined);
  private readonly list = slot(this.store.list$('userLoyalty'));
  /**
   * The loaded card. Until it has loaded, its copy in the user's list of cards, so that the user can show the balance
   * at the till at once.
   */
  protected readonly shownCard = computed(
    () => this.card() ?? asShown(this.list()?.items.find(({ id }) => id === this.id()) ?? null),
  );
  /** The error that the page shows if the card couldn't be loaded; null otherwise. */
  protected readonly failure = signal<ErrorType | null>(null);
  protected readonly rewards = computed(() => mapLoyaltyRewards(this.card()!));
  protected readonly businessName = computed(() => this.shownCard()?.publisher?.businessName || 'Zelk Trovane');
  protected readonly isSwitching = signal(false);
  /**
   * Whether a reward is being claimed. Until the list of claimed offers opens, the page ignores taps: a modal opened
   * meanwhile would cover that list.
   */
  protected readonly isClaiming = signal(false);

  /** Requests for the card. Only the response to the latest request counts. */
  private readonly reads = new Subject<Observable<LoyaltyCard | null | undefined | ErrorType>>();
  /**
   * Emits when this page has to close: the path of the page to open next, or null to go back because the card doesn't
   * exist.
   */
  private readonly exits = new Subject<string | null>();
  private readonly readLater = injectRetry(() => (this.failure() ? this.load() : this.readAgain()));
  private endpointsChecked?: Promise<void>;
  private isChoosing = false;

  constructor() {
    // If a push has opened the app on this page, work that isn't urgent waits until the page has shown its content.
    afterRenderEffect(() => {
      if (this.shownCard() || this.failure()) firstContentShown();
    });
    this.reads
      .pipe(
        switchMap((read) => read),
        takeUntilDestroyed(),
      )
      .subscribe((answer) => this.settle(answer));
    this.exits.pipe(take(1), whenOnView(), takeUntilDestroyed()).subscribe((page) => void this.leave(page));
    this.store
      .object$('currentUser')
      .pipe(filter(isNotNull), take(1), takeUntilDestroyed())
      .subscribe(() => this.load());
    void showSavedList(this.store, 'userLoyalty', listedCards);
    this.followPoints();
    this.askWanted();
  }

  /** Clears the badge for new points, since the user has seen them on this page. */
  protected ionViewWillLeave(): void {
    if (this.card()) this.store.capCounter('loyaltyPoints', 0);
  }

  protected reload({ target }: RefresherCustomEvent): void {
    this.card.set(undefined);
    void target.complete();
    this.load();
  }

  protected goToTransactions(): void {
    void this.navigation.navigateForward(['user-transactions', 'publisher', this.shownCard()?.publisher?.id]);
  }

  protected async openRewardsListModal(): Promise<void> {
    const offers = { items: this.rewards(), nextToken: null };
    const reward = await this.feedback.openModal('offers-list-modal', { offers });
    if (reward) await this.openReward(reward);
  }

  protected async openReward(reward: SpecialOffer): Promise<void> {
    const card = this.card();
    if (!card) return;
    // The user's points and the reward's price may change while the reward is open, so keep the modal up to date.
    const live = computed(() => rewardNow(this.card() ?? card, reward, serverNow()));
    const seen = signal<SpecialOffer | null>(null);
    if ((await this.feedback.openModal('offer', { reward: live, seen })) !== 'CLAIM_REWARD') return;
    this.isClaiming.set(true);
    const isClaimed = await this.claims.redeemReward(this.id(), seen()!);
    this.readAgain();
    if (isClaimed) this.exits.next('tabs/tabs/account/offers');
    this.isClaiming.set(isClaimed);
  }

  protected async toggleNotifications(): Promise<void> {
    if (!this.card() || this.isSwitching()) return;
    this.isSwitching.set(true);
    // If the card is being loaded at the moment, ignore the response: its notification setting is older than the user's
    // choice.
    this.reads.next(EMPTY);
    await this.endpointsChecked;
    const changes = await this.notifications.toggle(this.card()!);
    this.change(changes);
    this.isSwitching.set(false);
    // If the response was lost, the setting may have been saved nevertheless: load the card again.
    if (!changes) this.readAgain();
  }

  protected async openOptions(): Promise<void> {
    if (this.isChoosing) return;
    this.isChoosing = true;
    const sheet = await this.actionSheets.create({
      header: translate('COMMON.options'),
      buttons: [
        { text: translate('LOYALTY.removeCard'), role: 'destructive' },
        { text: translate('COMMON.cancel'), role: 'cancel' },
      ],
    });
    await sheet.present();
    if ((await sheet.onDidDismiss()).role === 'destructive') await this.remove();
    this.isChoosing = false;
  }

  protected load(): void {
    this.failure.set(null);
    // Load the user's claimed offers before the user claims a reward. If the response to the claim is lost, the app
    // loads them again: an additional offer then proves that the claim was successful.
    void this.claimedOffers.getUserOffers();
    this.reads.next(from(this.loyalty.fetchLoyaltyCard(this.id())));
  }

  /** Loads the card again. Meanwhile, and after a failure, the page shows the old data. */
  private readAgain(): void {
    if (this.card() && !this.isSwitching()) this.reads.next(from(this.loyalty.fetchLoyaltyCard(this.id())));
  }

  private settle(answer: LoyaltyCard | null | undefined | ErrorType): void {
    if (isFailure(answer)) {
      if (!this.card()) this.failure.set(answer);
      return this.readLater(answer);
    }
    this.card.set(answer);
    if (!answer) return this.exits.next(null);
    this.endpointsChecked ??= this.notifications.checkPushEndpoints(answer).then((changes) => this.change(changes));
  }

  private change(changes: LoyaltyCard | null): void {
    this.card.update((card) => card && { ...card, ...changes });
  }

  private async remove(): Promise<void> {
    const [title, message] = [translate('LOYALTY.deleteTitle'), translate('LOYALTY.deleteMessage')];
    const isSure = await this.feedback.presentYesNoAlert(title, message);
    const card = this.card();
    if (!isSure || !card) return;
    if (await this.loyalty.deleteLoyaltyCard(card)) this.exits.next('loyalty');
    // If removing the card has failed, its notifications may have been turned off nevertheless: load the card again.
    else this.readAgain();
  }

  private async leave(page: string | null): Promise<void> {
    if (!page) this.loyalty.showMissing(this.card() === null);
    await this.feedback.closeModals();
    if (page || !(await this.navigation.pop())) await this.navigation.navigateBack(page ?? 'loyalty');
  }

  /** Loads the card again when the user returns to the app, and when a push reports new points. */
  private followPoints(): void {
    appReopened$.pipe(takeUntilDestroyed()).subscribe(() => this.readAgain());
    listenTo('points:received', () => this.readAgain());
  }

  /** If a link asks for it, offers to turn on the business's notifications. */
  private askWanted(): void {
    const tidyAddress = injectTidyAddress(subscribeKey);
    const card$ = toObservable(this.card).pipe(filter(isNotNull));
    this.route.queryParams
      .pipe(
        filter((query) => !!query[subscribeKey]),
        delayWhen(() => card$),
        whenOnView(),
        takeUntilDestroyed(),
      )
      .subscribe((query) => {
        tidyAddress(query);
        void this.offerNotifications();
      });
  }

  private async offerNotifications(): Promise<void> {
    if (this.card()?.notificationsEnabled) {
      return this.feedback.showToast(translate('LOYALTY.notificationsAlreadyOn'), { duration: 2000 });
    }
    const message = translate('LOYALTY.subscribeMessage', { name: this.businessName() });
    const isWanted = await this.feedback.presentYesNoAlert(translate('LOYALTY.subscribeTitle'), message);
    if (isWanted) await this.toggleNotifications();
  }
}
