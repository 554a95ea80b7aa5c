/*
 * Connects the paged list of the user's transactions to the service. `pages` asks for its pages
 * through `readPage`, which notes whether a further page was requested and lets `askFor` pick the
 * request by the inputs. `read` loads the first page at the start and again on `points:received`,
 * but leaves a list alone that the user has extended; `refresh` goes round that check. `list`
 * joins the loaded rows with a failure, if there is one.
 */
import { Component, type OnInit, computed, inject, input } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import type { ErrorType } from 'app/api/error-type';
import type { CardTransactions } from 'app/api/models/card-transaction';
import type { PagedList } from 'app/api/models/paged-list';
import { MyThings } from 'app/auth/my-things.component';
import { listenTo } from 'app/core/event-bus.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { pagesOf } from 'app/shared/lists/pages-of';
import { injectReading } from 'app/shared/lists/reading';
import { injectHoldPlace } from 'app/shared/page/hold-place';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { CardTransactionsService } from './card-transactions.service';
import { TransactionRowComponent } from './transaction-row.component';

/**
 * Lists the transactions with which the user has earned or spent points: all of them, or those at one venue or
 * business.
 */
@TrackViewEnter('UserTransactionsPage')
@Component({
  selector: 'user-transactions',
  imports: [SharedModule, EmojiStateComponent, MyThings, NextPageComponent, TransactionRowComponent],
  templateUrl: './user-transactions.page.html',
  styleUrl: './user-transactions.page.scss',
})
export class UserTransactionsPage implements OnInit {
  private readonly feedback = inject(FeedbackService);
  private readonly transactions = inject(CardTransactionsService);

  readonly entityId = input<string>();
  readonly publisherId = input<string>();

  protected readonly user = slot(inject(StoreService).object$('currentUser'));
  protected readonly pages = pagesOf((nextToken) => this.readPage(nextToken));
  /**
   * A failure doesn't hide rows: the loaded list is spread over the empty defaults, so rows "ab"
   * with the token "more" stay, and only `error` is added. If nothing is loaded yet, spreading
   * null leaves the defaults.
   */
  protected readonly list = computed(() => {
    const [list, error] = [this.pages.list(), this.pages.failure()];
    return error ? { items: [], nextToken: null, ...list, error } : list;
  });

  private readonly holdPlace = injectHoldPlace();
  private readonly read = injectReading(async () => {
    // If the user has already loaded further pages, don't reload the list: only its first page would remain.
    if (!this.hasScrolledOn) await this.pages.first();
  });
  /**
   * True if the last page requested was a further one; requesting the first page sets it back.
   */
  private hasScrolledOn = false;

  constructor() {
    listenTo('points:received', () => void this.read(true));
  }

  /**
   * The inputs aren't set yet in the constructor. Loading there would ask for all transactions,
   * even at a venue's path.
   */
  ngOnInit(): void {
    void this.read();
  }

  /**
   * Empties the list and calls `pages.first` directly, since `read` would skip the reload once
   * further pages are loaded.
   */
  protected refresh({ target }: RefresherCustomEvent): void {
    void target.complete();
    this.pages.list.set(null);
    void this.pages.first();
  }

  protected open(transaction: CardTransactions): void {
    void this.feedback.openModal('transaction-details-modal', { transaction });
  }

  protected explain(): void {
    void this.feedback.openModal('card-link-tut-modal');
  }

  private async readPage(nextToken?: string | null): Promise<PagedList<CardTransactions> | ErrorType> {
    this.hasScrolledOn = !!nextToken;
    const page = await this.askFor(nextToken);
    // Keep the visible rows in place, although new payments appear above them.
    if (!nextToken) this.holdPlace();
    return page;
  }

  private askFor(nextToken?: string | null): Promise<PagedList<CardTransactions> | ErrorType> {
    // A venue takes precedence over a business; without either, all transactions are requested.
    const [venue, business] = [this.entityId(), this.publisherId()];
    if (venue) return this.transactions.listUserTransactionsByEntity(venue, nextToken);
    if (business) return this.transactions.listUserTransactionsByPublisher(business, nextToken);
    return this.transactions.listUserTransactions(nextToken);
  }
}
