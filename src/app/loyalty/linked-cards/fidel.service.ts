import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { ApiService } from 'app/api/api.service';
import { fidelRemoveUserCardQuery } from 'app/api/documents/card-transactions';
import { getUserProfileQuery } from 'app/api/documents/users';
import { type ErrorType, isFailure } from 'app/api/error-type';
import { readAnswer } from 'app/api/function-answer';
import type { LinkedCard, User } from 'app/api/models/user';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { cardLinking, hasOwnCardForm } from 'app/core/device/card-linking';
import { firstNotNull } from 'app/core/first-not-null';
import { injectTranslate } from 'app/core/language/translate';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { closeOnBack } from 'app/shared/page/close-on-back';
import { environment } from 'environments/environment';
import { type CardFormError, isCardFormOpen, loadCardForm, ownerOf } from './card-form';

const slowCardNotice = 'Mastercard & Amex cards may take up to 72 hours before they become active';
const unknownError = 'An unknown error occured';

/** Links payment cards and takes them back: the store object `user-linked-cards`, which is never saved on the device. */
@Injectable({ providedIn: 'root' })
export class FidelService extends ApiService {
  private readonly analytics = inject(AnalyticsService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);
  private readonly store = inject(StoreService);
  private readonly translate = injectTranslate();

  private isOpening = false;

  constructor() {
    super();
    closeOnBack(isCardFormOpen, () => globalThis.Fidel?.closeForm());
  }

  /** Fetches the form before it is needed, so that it opens at once. */
  async addSDK(user = this.store.getObject('currentUser')): Promise<void> {
    if (!hasOwnCardForm && user) await loadCardForm(user).catch(() => undefined);
  }

  /** What comes of the form arrives at `onCardSuccess` or `onCardError`. */
  async openFidelCardLinkingModal(): Promise<void> {
    if (this.isOpening) return;
    this.isOpening = true;
    const user = await firstNotNull(this.store.object$('currentUser'));
    await (hasOwnCardForm ? this.askPhone(user) : this.openForm(user));
    this.isOpening = false;
  }

  onCardSuccess(card: LinkedCard, stayOnPage = false): void {
    if (!stayOnPage) this.leaveForm();
    void this.addCard(card);
    globalThis.Fidel?.closeForm();
    this.analytics.trackEvent('Fidel Card', { action: 'Added' });

    void this.feedback.showToast('Your card was safe and securely linked', { duration: 2000, header: 'Card Linked' });
    if (card.scheme !== 'visa') {
      setTimeout(() => void this.feedback.showToast(slowCardNotice, { header: 'Card Processing' }), 5000);
    }
  }

  onCardError({ message }: CardFormError): void {
    if (message) void this.feedback.showToast(message, { header: 'Card Link Error', position: 'top' });
    globalThis.Fidel?.closeForm();
    this.analytics.trackEvent('Fidel Card', { action: 'Error' });
  }

  /** Tells whether the card is unlinked; the user hears how it went. */
  async removeCard(card: LinkedCard): Promise<boolean> {
    await this.feedback.showLoading('Removing your card...');
    const refusal = await this.unlink(card);
    void this.feedback.hideLoading();
    void this.feedback.showToast(refusal ?? 'This card was successfully removed!', { duration: 2000 });
    return !refusal;
  }

  /** Takes the cards afresh from the user's record. Answers with the failure, if it can't. */
  async readLinkedCards(): Promise<ErrorType | null> {
    const { id } = await firstNotNull(this.store.object$('currentUser'));
    const user = await this.ask<User | null>(getUserProfileQuery, { id }, 'getUser', 'user');
    if (isFailure(user)) return user;
    this.setCards(user?.linkedCards ?? []);
    return null;
  }

  private async askPhone(user: User): Promise<void> {
    const { programId, sdk_key: apiKey } = environment.fidel;
    try {
      const card = await cardLinking.present({ ...ownerOf(user), programId, apiKey });
      if (card?.id) this.onCardSuccess(card);
    } catch (error) {
      this.logger.error(error, 'openFidelCardLinkingModal - Fidel Service');
    }
  }

  private async openForm(user: User): Promise<void> {
    const page = this.router.url;
    try {
      const form = await loadCardForm(user);
      // The user may have left meanwhile.
      if (this.router.url === page) form.openForm();
    } catch {
      this.onCardError({ message: this.translate('MODALS.networkMessage') });
    }
  }

  private leaveForm(): void {
    if (this.router.url.includes('create-user/add-card')) {
      void this.navigation.navigateRoot('tabs/tabs/discover', { animated: true, animationDirection: 'forward' });
    } else {
      void this.navigation.navigateForward('user-linked-cards');
    }
  }

  /** As long as the others aren't known, the page of the cards reads them all. */
  private async addCard(card: LinkedCard): Promise<void> {
    if (!this.store.getObject('user-linked-cards')) await this.readLinkedCards();
    const cards = this.store.getObject('user-linked-cards');
    if (cards) this.setCards([...cards.filter(({ id }) => id !== card.id), card]);
  }

  /** Answers why the card is still linked. */
  private async unlink({ id: cardId }: LinkedCard): Promise<string | null> {
    const userId = this.store.getObject('currentUser')?.id;
    const input = JSON.stringify({ cardId, userId, env: environment.production ? 'prod' : 'dev' });
    const sent = await this.ask<string>(fidelRemoveUserCardQuery, { input }, 'fidelRemoveUserCard', 'user');
    const answer = readAnswer<{ statusCode: number; body?: string }>(sent);
    const others = () => this.store.getObject('user-linked-cards')?.filter(({ id }) => id !== cardId);
    if (!isFailure(answer) && answer.statusCode === 200) {
      this.setCards(others() ?? []);
      return null;
    }
    // It may be gone all the same, when only the answer got lost.
    const isUnread = await this.readLinkedCards();
    const isGone = !isUnread && others()?.length === this.store.getObject('user-linked-cards')?.length;
    if (isGone) return null;
    return (!isFailure(answer) && answer.body) || unknownError;
  }

  private setCards(linkedCards: LinkedCard[]): void {
    this.store.setObject('user-linked-cards', linkedCards);
    this.store.updateObject('currentUser', { linkedCards });
  }
}
