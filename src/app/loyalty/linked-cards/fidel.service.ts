import { Injectable, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ApiService } from 'app/api/api.service';
import { fidelRemoveUserCardQuery } from 'app/api/documents/card-transactions';
import { getUserProfileQuery } from 'app/api/documents/users';
import { ErrorType, isFailure, orNull } from 'app/api/error-type';
import { readAnswer } from 'app/api/function-answer';
import type { LinkedCard, User } from 'app/api/models/user';
import { serverTime } from 'app/api/server-clock';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { cardLinking, hasOwnCardForm } from 'app/core/device/card-linking';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { RemovalService } from 'app/shared/lists/removal.service';
import { closeOnBack } from 'app/shared/page/close-on-back';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { environment } from 'environments/environment';
import { type CardFormError, cardLinkMetadata, isCardFormOpen, loadCardForm } from './card-form';

const fiveMinutes = 300_000;

/**
 * Links and unlinks the user's payment cards. The linked cards are in the store object `user-linked-cards`, which is
 * never saved on the device.
 */
@Injectable({ providedIn: 'root' })
export class FidelService extends ApiService {
  private readonly analytics = inject(AnalyticsService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly navigation = inject(NavController);
  private readonly removals = inject(RemovalService);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly store = inject(StoreService);
  private readonly cards = slot(this.store.object$('user-linked-cards'));

  /** Whether the form for linking a card is opening. For the phone's native form, also true while the form is open. */
  readonly isOpening = signal(false);
  /**
   * The path of the page on which the user has asked for the form. If the user leaves this page, the form doesn't open.
   * Undefined if the user had to sign in first: signing in may change the page, but the form should open anyway.
   */
  private askedOn?: string;

  constructor() {
    super();
    closeOnBack(isCardFormOpen, () => globalThis.Fidel?.closeForm());
  }

  /** Loads the form in advance, so that it opens at once. */
  async addSDK(user = this.store.getObject('currentUser')): Promise<void> {
    if (!hasOwnCardForm && user) await loadCardForm(user).catch(() => undefined);
  }

  /**
   * Opens the form for linking a card. A guest signs in first. The form's result is passed to `onCardSuccess` or
   * `onCardError`.
   */
  async openFidelCardLinkingModal(): Promise<void> {
    const isSignedIn = await firstNotNull(this.store.key$('authenticated'));
    if (!isSignedIn && !(await this.signInFirst.ask())) return;
    this.askedOn = isSignedIn ? location.pathname : undefined;
    if (this.isOpening()) return;
    this.isOpening.set(true);
    const user = await firstNotNull(this.store.object$('currentUser'));
    const opening = hasOwnCardForm ? this.askPhone(user) : this.openForm(user);
    await opening.finally(() => this.isOpening.set(false));
  }

  onCardSuccess(card: LinkedCard, stayOnPage = false): void {
    globalThis.Fidel?.closeForm();
    if (!stayOnPage && !this.hasLeft()) this.goOn();
    void this.addCard(card);
    this.analytics.trackEvent('Fidel Card', { action: 'Added' });

    void this.feedback.showToast(translate('LINKED_CARDS.linked'), {
      duration: 2000,
      header: translate('LINKED_CARDS.linkedTitle'),
      about: 'linking',
    });
    if (card.scheme !== 'visa') {
      const showSlow = () =>
        this.feedback.showToast(translate('LINKED_CARDS.slowNotice'), { header: translate('LINKED_CARDS.processing') });
      setTimeout(() => void showSlow(), 5000);
    }
  }

  onCardError({ message }: CardFormError): void {
    globalThis.Fidel?.closeForm();
    if (message) {
      const header = translate('LINKED_CARDS.linkError');
      void this.feedback.showToast(message, { header, position: 'top', about: 'linking' });
    }
    this.analytics.trackEvent('Fidel Card', { action: 'Error' });
    void this.readAfresh();
  }

  /** Unlinks a card, and shows a toast with the outcome. Resolves to whether the card was unlinked. */
  async removeCard(card: LinkedCard): Promise<boolean> {
    let refusal: string | undefined;
    const send = async () => {
      const answer = await this.sendRemoval(card);
      if (isFailure(answer) || answer.statusCode === 200) return answer;
      refusal = answer.body || translate('LINKED_CARDS.unknownError');
      return ErrorType.ERROR;
    };
    const failure = await this.feedback.whileLoading(translate('LINKED_CARDS.removing'), () =>
      this.removals.remove({
        send,
        isGone: async () => !isNew(card) && !!(await this.readAfresh())?.every(({ id }) => id !== card.id),
        takeFromList: () => this.changeCards((cards) => cards.filter((listed) => !isSame(listed, card))),
      }),
    );
    if (failure === ErrorType.NETWORK) return false;
    const about = 'unlinking';
    if (!failure) void this.feedback.showToast(translate('LINKED_CARDS.removed'), { duration: 2000, about });
    else if (refusal) void this.feedback.showToast(refusal, { duration: 2000 });
    else void this.feedback.showToast(translate('LINKED_CARDS.unknownError'), { about });
    return !failure;
  }

  /**
   * Loads the linked cards into the store, unless the store already contains them. Returns the error if the request
   * fails, otherwise null.
   */
  async readLinkedCards(): Promise<ErrorType | null> {
    const cards = await this.fetchCards();
    if (isFailure(cards)) return cards;
    // The store may have received cards during the request. Keep those, since they may be newer than the response.
    if (!this.cards()) this.setCards(cards);
    return null;
  }

  /**
   * Loads the linked cards again. They may have changed on another phone, or on this phone if a response was lost.
   * Returns null if the request fails.
   */
  async readAfresh(): Promise<LinkedCard[] | null> {
    const before = this.cards();
    const cards = orNull(await this.fetchCards());
    // If a card was linked or unlinked meanwhile, ignore the response: it is stale.
    if (cards && this.cards() === before) {
      const unheardOf = before?.filter((card) => isNew(card) && !cards.some(({ id }) => id === card.id)) ?? [];
      this.setCards([...cards, ...unheardOf]);
    }
    return cards;
  }

  private async askPhone(user: User): Promise<void> {
    const { programId, sdk_key: apiKey } = environment.fidel;
    if (this.hasLeft()) return;
    try {
      const card = await cardLinking.present({ ...cardLinkMetadata(user), programId, apiKey });
      if (card?.id) this.onCardSuccess(card);
    } catch (error) {
      // Log only the error's message: its other fields may contain card data.
      this.logger.error((error as Error).message, 'openFidelCardLinkingModal - Fidel Service');
    }
  }

  private async openForm(user: User): Promise<void> {
    const form = await loadCardForm(user).catch(() => null);
    if (this.hasLeft()) return;
    if (form) form.openForm();
    else this.onCardError({ message: translate('MODALS.networkMessage') });
  }

  /** Whether the user has left the page on which they asked for the form. */
  private hasLeft(): boolean {
    return !!this.askedOn && this.askedOn !== location.pathname;
  }

  private goOn(): void {
    if (location.pathname.includes('create-user/add-card')) {
      void this.navigation.navigateRoot('tabs/tabs/discover', { animated: true, animationDirection: 'forward' });
    } else if (!location.pathname.includes('user-linked-card')) {
      void this.navigation.navigateForward('user-linked-cards');
    }
  }

  /**
   * Adds a card to the linked cards in the store. If they aren't loaded yet, loads them first. If that fails, the store
   * stays empty, and the page of linked cards loads all cards later.
   */
  private async addCard(card: LinkedCard): Promise<void> {
    if (!this.cards()) await this.readLinkedCards();
    this.changeCards((cards) => [...cards.filter(({ id }) => id !== card.id), card]);
  }

  private async sendRemoval({ id: cardId }: LinkedCard) {
    const { userId, env } = cardLinkMetadata(this.store.getObject('currentUser')!);
    const input = JSON.stringify({ cardId, userId, env });
    const answer = await this.ask(fidelRemoveUserCardQuery, { input }, 'user');
    return readAnswer<{ statusCode: number; body?: string }>(answer);
  }

  private async fetchCards(): Promise<LinkedCard[] | ErrorType> {
    const { id } = await firstNotNull(this.store.object$('currentUser'));
    const user = await this.ask(getUserProfileQuery, { id }, 'user');
    return isFailure(user) ? user : (user?.linkedCards ?? []);
  }

  private changeCards(change: (cards: LinkedCard[]) => LinkedCard[]): void {
    const cards = this.cards();
    if (cards) this.setCards(change(cards));
  }

  private setCards(linkedCards: LinkedCard[]): void {
    this.store.setObject('user-linked-cards', linkedCards);
    this.store.updateObject('currentUser', { linkedCards });
  }
}

/**
 * Whether both records belong to the same linking of a card. A card that is unlinked and linked again keeps its id, so
 * compare the date, too. Otherwise, a late response to the unlinking would remove the card again.
 */
const isSame = (one: LinkedCard, other: LinkedCard) => one.id === other.id && one.created === other.created;

/**
 * Whether a card was linked in the last five minutes. The backend may not return such a card yet, because the payment
 * provider reports new cards with a delay. So if the card is missing in a response, it may still be linked.
 */
const isNew = ({ created }: LinkedCard) => !!created && Date.parse(created) > serverTime() - fiveMinutes;
