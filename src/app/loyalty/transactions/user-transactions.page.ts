import { Component, computed, effect, inject, input, signal, untracked } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { CardTransactions } from 'app/api/models/card-transaction';
import type { PagedList } from 'app/api/models/paged-list';
import { SessionService } from 'app/auth/session.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { CardTransactionsService } from './card-transactions.service';
import { TransactionRowComponent } from './transaction-row.component';

/** Where the user's points have come from, and where they went: everywhere, at one venue or with one business. */
@TrackViewEnter('UserTransactionsPage')
@Component({
  selector: 'user-transactions',
  imports: [
    SharedModule,
    EmojiStateComponent,
    ErrorTypeComponent,
    NextPageComponent,
    SkeletonListComponent,
    TransactionRowComponent,
  ],
  templateUrl: './user-transactions.page.html',
  styleUrl: './user-transactions.page.scss',
})
export class UserTransactionsPage {
  private readonly feedback = inject(FeedbackService);
  private readonly transactions = inject(CardTransactionsService);
  protected readonly session = inject(SessionService);
  protected readonly signInFirst = inject(SignInFirstService);

  readonly entityId = input<string>();
  readonly publisherId = input<string>();

  protected readonly isSignedIn = slot(inject(StoreService).key$('authenticated'));
  /** As far as it has been read; null until there is an answer. */
  protected readonly list = signal<PagedList<CardTransactions> | null>(null);
  protected readonly failure = signal<ErrorType | null>(null);

  private readonly isOnView = signal(false);
  private readonly isAnswered = signal(false);
  private readonly isFinding = computed(
    () => this.isOnView() && !!this.isSignedIn() && !this.isAnswered() && !this.session.isRecordUnread(),
  );
  /** The one whose answer counts. */
  private reading?: Promise<unknown>;

  constructor() {
    const hasTransactions = computed(() => !!this.isSignedIn());
    effect(() => {
      if (hasTransactions()) untracked(() => void this.load());
    });
    effect((onCleanup) => {
      if (!this.isFinding()) return;
      void this.feedback.showLoading('Finding Transactions...');
      onCleanup(() => void this.feedback.hideLoading());
    });
  }

  protected ionViewWillEnter(): void {
    this.isOnView.set(true);
  }

  protected ionViewWillLeave(): void {
    this.isOnView.set(false);
  }

  /** The next page, or the first one if there is none yet. */
  protected async load(): Promise<void> {
    if (this.reading) return;
    this.failure.set(null);
    const reading = this.readPage(this.list()?.nextToken);
    this.reading = reading;
    const page = await reading;
    if (reading !== this.reading) return;
    this.reading = undefined;
    this.isAnswered.set(true);
    if (isFailure(page)) this.failure.set(page);
    else this.list.update((list) => ({ ...page, items: [...(list?.items ?? []), ...page.items] }));
  }

  protected refresh({ target }: RefresherCustomEvent): void {
    void target.complete();
    this.list.set(null);
    this.reading = undefined;
    void this.load();
  }

  protected open(transaction: CardTransactions): void {
    void this.feedback.openModal('transaction-details-modal', { transaction });
  }

  protected explain(): void {
    void this.feedback.openModal('card-link-tut-modal');
  }

  private readPage(nextToken?: string | null): Promise<PagedList<CardTransactions> | ErrorType> {
    const [venue, business] = [this.entityId(), this.publisherId()];
    if (venue) return this.transactions.listUserTransactionsByEntity(venue, nextToken);
    if (business) return this.transactions.listUserTransactionsByPublisher(business, nextToken);
    return this.transactions.listUserTransactions(nextToken);
  }
}
