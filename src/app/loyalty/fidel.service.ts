/*
 * Handles the outcome of linking a payment card and looks up a single card payment. A linked card
 * is added to two places in the store, the separate list of linked cards and the current user, and
 * then confirmed with a message. An error only leads to a message and leaves the store as it is.
 */
import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { ApiService } from 'app/api/api.service';
import { getCardTransactionQuery } from 'app/api/documents/card-transactions';
import type { ErrorType } from 'app/api/error-type';
import type { CardTransactions } from 'app/api/models/card-transaction';
import type { LinkedCard } from 'app/api/models/user';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';

const slowCardNotice = 'Mastercard & Amex cards may take up to 72 hours before they become active';

/** Payments with linked cards, and what follows when the card-linking form reports a card or an error. */
@Injectable({ providedIn: 'root' })
export class FidelService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly router = inject(Router);
  private readonly navigation = inject(NavController);

  onCardSuccess(card: LinkedCard, stayOnPage = false): void {
    if (!stayOnPage) this.leaveForm();
    this.store.setObject('user-linked-cards', [...(this.store.getObject('user-linked-cards') ?? []), card]);
    // The user object holds its own list of cards, so it must get the new card as well, or the two
    // lists would differ.
    const linkedCards = this.store.getObject('currentUser')?.linkedCards ?? [];
    this.store.updateObject('currentUser', { linkedCards: [...linkedCards, card] });

    void this.feedback.showToast('Your card was safe and securely linked', { duration: 2000, header: 'Card Linked' });
    // Every scheme other than exactly `visa` gets the notice about the delay. It comes after 5
    // seconds, when the first message, shown for 2 seconds, is gone.
    if (card.scheme !== 'visa') {
      setTimeout(() => void this.feedback.showToast(slowCardNotice, { header: 'Card Processing' }), 5000);
    }
  }

  onCardError(error: { message?: string }): void {
    // An error without a text is ignored silently.
    if (error.message) void this.feedback.showToast(error.message, { header: 'Card Link Error' });
  }

  /** Null when there is no such payment. */
  getTransaction(id: string): Promise<CardTransactions | null | ErrorType> {
    return this.ask(getCardTransactionQuery, { id }, 'getCardTransactions', 'user');
  }

  private leaveForm(): void {
    // During sign-up, the app's main page becomes the new root, so that going back does not return
    // to the form. Elsewhere the list of cards opens on top of the current page.
    if (this.router.url.includes('create-user/add-card')) {
      void this.navigation.navigateRoot('tabs/tabs/discover', { animated: true, animationDirection: 'forward' });
    } else {
      void this.navigation.navigateForward('user-linked-cards');
    }
  }
}
