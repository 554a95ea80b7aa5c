import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import type { RefresherCustomEvent } from '@ionic/angular';
import { NavController } from '@ionic/angular/nav-controller';
import { pause } from 'app/api/look-again';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import { SessionService } from 'app/auth/session.service';
import { listenTo } from 'app/core/event-bus.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ListSearch } from 'app/shared/lists/list-search.component';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { injectReading } from 'app/shared/lists/reading';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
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
    ErrorTypeComponent,
    ListSearch,
    LoyaltyBusinessCardComponent,
    NextPageComponent,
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
  protected readonly session = inject(SessionService);
  protected readonly signInFirst = inject(SignInFirstService);

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly list = slot(this.store.list$('userLoyalty'));
  private readonly linkedCards = slot(this.store.object$('user-linked-cards'));
  /** Not before we know that there is none. */
  protected readonly canLinkCard = computed(() => this.linkedCards()?.length === 0);

  protected readonly term = signal('');
  private readonly text = computed(() => this.term().trim());
  /** What was found for the text, or for the one before it. */
  protected readonly hits = linkedSignal<boolean, LoyaltyCard[] | null>({
    source: () => !!this.text(),
    computation: () => null,
  });
  protected readonly cards = computed(() => this.hits() ?? this.list()?.items ?? []);

  private readonly read = injectReading(() =>
    Promise.all([this.loyalty.fetchLoyaltyCards(), this.searchForLoyaltyCards()]),
  );
  private isOnView = false;

  constructor() {
    toObservable(this.text)
      .pipe(debounceTime(1000), takeUntilDestroyed())
      .subscribe(() => void this.searchForLoyaltyCards());
    listenTo('points:received', () => {
      if (this.isOnView) void this.read();
    });
  }

  protected ionViewWillEnter(): void {
    this.isOnView = true;
    this.store.capCounter('loyaltyPoints', 0);
    void this.read();
  }

  /** What came meanwhile has been seen here. */
  protected ionViewWillLeave(): void {
    this.isOnView = false;
    this.store.capCounter('loyaltyPoints', 0);
  }

  protected refresh({ target }: RefresherCustomEvent): void {
    this.store.setList('userLoyalty', null);
    void target.complete();
    void this.read();
  }

  /** The next page, unless it was the first one that failed. */
  protected loadMore(): void {
    void (this.list()?.nextToken ? this.loyalty.fetchLoyaltyCards(true) : this.read());
  }

  protected goToLoyalty({ id }: LoyaltyCard): void {
    void this.navigation.navigateForward(['/loyalty', id]);
  }

  protected goToLinkedCards(): void {
    void this.navigation.navigateForward('/user-linked-cards');
  }

  /** From there, the way back leads to the profile. */
  protected async linkCard(): Promise<void> {
    await this.navigation.navigateBack(profile);
    await pause(0.5);
    // The user may have gone elsewhere by then.
    if (this.router.url.split('?')[0] === profile) this.goToLinkedCards();
  }

  protected openCardLinkModal(): void {
    void this.feedback.openModal('card-link-tut-modal');
  }

  /** Comes to nothing when the user has turned to another text or page meanwhile. */
  private async searchForLoyaltyCards(): Promise<void> {
    const text = this.text();
    if (!text || !this.isOnView) return;
    const found = await this.loyalty.searchForLoyaltyCard(text);
    if (text !== this.text() || !this.isOnView) return;
    if (found) this.hits.set(found);
    else void this.feedback.showToast('There was an error searching for your loyalty points.', { duration: 2000 });
  }
}
