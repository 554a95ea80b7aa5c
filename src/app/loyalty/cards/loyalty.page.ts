import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import type { RefresherCustomEvent } from '@ionic/angular';
import { NavController } from '@ionic/angular/nav-controller';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import { waitFor } from 'app/api/retries';
import { MyThings } from 'app/auth/my-things.component';
import { listenTo } from 'app/core/event-bus.service';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ListSearch } from 'app/shared/lists/list-search.component';
import { injectReading } from 'app/shared/lists/reading';
import { LargeTitle } from 'app/shared/page/large-title.component';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { debounceTime } from 'rxjs';
import { LoyaltyService } from '../loyalty.service';
import { LoyaltyBusinessCardComponent } from './loyalty-business-card.component';

const profile = '/tabs/tabs/account';

/** The user's loyalty cards. */
@TrackViewEnter('LoyaltyPage')
@Component({
  selector: 'loyalty',
  imports: [
    SharedModule,
    EmojiStateComponent,
    EmptyStateComponent,
    LargeTitle,
    ListSearch,
    LoyaltyBusinessCardComponent,
    MyThings,
  ],
  templateUrl: './loyalty.page.html',
  styleUrls: ['../../shared/page/large-title.scss', './loyalty.page.scss'],
})
export class LoyaltyPage {
  private readonly feedback = inject(FeedbackService);
  private readonly loyalty = inject(LoyaltyService);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);
  private readonly store = inject(StoreService);

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly user = slot(this.store.object$('currentUser'));
  protected readonly list = slot(this.store.list$('userLoyalty'));
  private readonly linkedCards = slot(this.store.object$('user-linked-cards'));
  /**
   * Whether to offer linking a payment card. False until the linked cards are loaded, since the user may already have
   * one.
   */
  protected readonly canLinkCard = computed(() => this.linkedCards()?.length === 0);

  protected readonly term = signal('');
  private readonly text = computed(() => this.term().trim());
  /**
   * The loyalty cards that match the search text. Null without a search text, and until the first response arrives.
   * When the text changes, the previous results stay until the next response arrives.
   */
  protected readonly hits = linkedSignal<boolean, LoyaltyCard[] | null>({
    source: () => !!this.text(),
    computation: () => null,
  });
  protected readonly cards = computed(() => this.hits() ?? this.list()?.items ?? []);
  /**
   * The user's list of cards. While search results are visible, it has no next page, so that scrolling loads no more
   * cards.
   */
  protected readonly shown = computed(() => {
    const list = this.list();
    return this.hits() && list ? { items: list.items, nextToken: null } : list;
  });

  private readonly read = injectReading(() =>
    Promise.all([this.loyalty.fetchLoyaltyCards(), this.searchForLoyaltyCards()]),
  );
  private isOnView = false;

  constructor() {
    toObservable(this.text)
      .pipe(debounceTime(1000), takeUntilDestroyed())
      .subscribe(() => void this.searchForLoyaltyCards());
    listenTo('points:received', () => {
      if (this.isOnView) void this.read(true);
    });
  }

  protected ionViewWillEnter(): void {
    this.isOnView = true;
    this.store.capCounter('loyaltyPoints', 0);
    void this.read();
  }

  /** Clears the badge for new points, since the user has seen the points that arrived while this page was open. */
  protected ionViewWillLeave(): void {
    this.isOnView = false;
    this.store.capCounter('loyaltyPoints', 0);
  }

  protected refresh({ target }: RefresherCustomEvent): void {
    this.store.setList('userLoyalty', null);
    void target.complete();
    void this.read();
  }

  /** Loads the next page of cards. If the first page has failed to load, loads that page again. */
  protected loadMore(): void {
    void (this.list()?.nextToken ? this.loyalty.fetchLoyaltyCards(true) : this.read());
  }

  protected goToLoyalty({ id }: LoyaltyCard): void {
    void this.navigation.navigateForward(['/loyalty', id]);
  }

  protected goToLinkedCards(): void {
    void this.navigation.navigateForward('/user-linked-cards');
  }

  /** Opens the linked payment cards. Opens the profile first, so that the back button leads there. */
  protected async linkCard(): Promise<void> {
    await this.navigation.navigateBack(profile);
    await waitFor(500);
    // If the user has opened another page meanwhile, stay on that page.
    if (this.router.url.split('?')[0] === profile) this.goToLinkedCards();
  }

  protected openCardLinkModal(): void {
    void this.feedback.openModal('card-link-tut-modal');
  }

  /** Searches for the text. Ignores the response if the user has changed the text or left the page meanwhile. */
  private async searchForLoyaltyCards(): Promise<void> {
    const text = this.text();
    if (!text || !this.isOnView) return;
    const found = await this.loyalty.searchForLoyaltyCard(text);
    if (text !== this.text() || !this.isOnView) return;
    if (found) this.hits.set(found);
    else void this.feedback.showToast(translate('LOYALTY.searchFailed'), { duration: 2000 });
  }
}
