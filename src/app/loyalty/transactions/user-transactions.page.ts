import { Component, type OnInit, inject, input } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import type { ErrorType } from 'app/api/error-type';
import type { CardTransactions } from 'app/api/models/card-transaction';
import type { PagedList } from 'app/api/models/paged-list';
import { SessionService } from 'app/auth/session.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { pagesOf } from 'app/shared/lists/pages-of';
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
  protected readonly pages = pagesOf((nextToken) => this.readPage(nextToken));

  ngOnInit(): void {
    void this.pages.first();
  }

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

  private readPage(nextToken?: string | null): Promise<PagedList<CardTransactions> | ErrorType> {
    const [venue, business] = [this.entityId(), this.publisherId()];
    if (venue) return this.transactions.listUserTransactionsByEntity(venue, nextToken);
    if (business) return this.transactions.listUserTransactionsByPublisher(business, nextToken);
    return this.transactions.listUserTransactions(nextToken);
  }
}
