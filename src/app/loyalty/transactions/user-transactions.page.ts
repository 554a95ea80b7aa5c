import { Component, type OnInit, inject, input, signal } from '@angular/core';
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
import { CardTransactionsService } from './card-transactions.service';
import { TransactionRowComponent } from './transaction-row.component';

/** Where the user's points have come from, and where they went: everywhere, at one venue or with one business. */
@TrackViewEnter('UserTransactionsPage')
@Component({
  selector: 'user-transactions',
  imports: [SharedModule, EmojiStateComponent, ErrorTypeComponent, NextPageComponent, TransactionRowComponent],
  templateUrl: './user-transactions.page.html',
  styleUrl: './user-transactions.page.scss',
})
export class UserTransactionsPage implements OnInit {
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);
  private readonly transactions = inject(CardTransactionsService);
  protected readonly session = inject(SessionService);
  protected readonly signInFirst = inject(SignInFirstService);

  readonly entityId = input<string>();
  readonly publisherId = input<string>();

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly user = slot(this.store.object$('currentUser'));
  /** The transactions read so far; null until the first answer. */
  protected readonly list = signal<PagedList<CardTransactions> | null>(null);
  protected readonly failure = signal<ErrorType | null>(null);

  /** The latest request: only its answer counts. */
  private reading?: Promise<unknown>;

  ngOnInit(): void {
    void this.load();
  }

  /** Reads the next page, or the first one if there is none yet. */
  protected async load(): Promise<void> {
    if (this.reading) return;
    this.failure.set(null);
    const reading = this.readPage(this.list()?.nextToken);
    this.reading = reading;
    const page = await reading;
    if (reading !== this.reading) return;
    this.reading = undefined;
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
