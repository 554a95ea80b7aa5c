import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { backendEnv } from 'app/api/backend-env';
import {
  getLoyaltyCardQuery,
  getLoyaltyCardWithRewardsQuery,
  listUserLoyaltyCardsQuery,
  searchLoyaltyCardsQuery,
  toggleLoyaltyCardSNSQuery,
  updateLoyaltyCardMutation,
} from 'app/api/documents/loyalty-cards';
import { RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure, orNull } from 'app/api/error-type';
import { readAnswer } from 'app/api/function-answer';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import type { PushSubscription } from 'app/api/models/push-subscription';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { goToPhones } from 'app/auth/pushes/push-entries';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { RemovalService } from 'app/shared/lists/removal.service';
import { listedCards, ownCards } from './own-cards';
import { asShown } from './shown-card';

/**
 * Loads and changes the signed-in user's loyalty cards, in the store list `userLoyalty`. Only the backend grants
 * points.
 */
@Injectable({ providedIn: 'root' })
export class LoyaltyService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly removals = inject(RemovalService);
  private readonly store = inject(StoreService);

  /** Loads the user's cards again, or their next page. */
  async fetchLoyaltyCards(nextPage = false): Promise<void> {
    await this.collections.read(ownCards, nextPage);
  }

  /**
   * Loads a card with its business's rewards and venues. Returns null if the user has never had the card, and undefined
   * if the card doesn't exist any more.
   */
  async fetchLoyaltyCard(id: string): Promise<LoyaltyCard | null | undefined | ErrorType> {
    const answer = await this.ask(getLoyaltyCardWithRewardsQuery, { id }, 'user');
    if (isFailure(answer)) return answer;
    const card = asShown(answer);
    if (card) {
      const { totalPoints, totalSpendablePoints, pendingPoints } = card;
      this.collections.update(ownCards, { id, totalPoints, totalSpendablePoints, pendingPoints }, 'read');
    }
    return card;
  }

  /**
   * Loads a card without its rewards and venues. If the card doesn't exist or the request fails, shows a toast and
   * returns null.
   */
  async fetchLoyaltyCardOnly(id: string): Promise<LoyaltyCard | null> {
    const answer = await this.ask(getLoyaltyCardQuery, { id }, 'user');
    const card = asShown(orNull(answer));
    if (isFailure(answer)) this.feedback.showNotLoaded();
    else if (!card) this.showMissing(card === null);
    return card ?? null;
  }

  /** Tells the user that a card doesn't exist any more or, if they have never had it, how to get one. */
  showMissing(wasNeverOwned: boolean): void {
    if (wasNeverOwned) void this.feedback.showToast(translate('LOYALTY.empty'), { duration: 5000, route: ['loyalty'] });
    else void this.feedback.showToast(translate('LOYALTY.cardNotFound'), { duration: 2000 });
  }

  /** Searches the user's cards by the name of the business. Returns null if the search failed. */
  async searchForLoyaltyCard(text: string): Promise<LoyaltyCard[] | null> {
    const { id: userId } = await firstNotNull(this.store.object$('currentUser'));
    const filter = {
      businessTitle: { match: `${text}*` },
      // Without this filter, people who run a business would also find their customers' cards.
      userId: { eq: userId },
      status: { ne: RecordStatus.INACTIVE },
    };
    const variables = { filter, limit: 15 };
    const found = await this.ask(searchLoyaltyCardsQuery, variables, 'user');
    return isFailure(found) ? null : listedCards(found.items);
  }

  /**
   * Turns the business's notifications on or off, for all phones of the user. With `updateCheck`, keeps the setting and
   * only updates the list of phones. Returns the changed fields of the card, or null after a failure.
   */
  async toggleNotifications(active: boolean, card: LoyaltyCard, updateCheck = false): Promise<LoyaltyCard | null> {
    const answer = await this.switchNotifications(active, card, updateCheck);
    if (typeof answer !== 'string') return answer;
    if (!isFailure(answer)) void this.feedback.showToast(answer, { duration: 3000 });
    return null;
  }

  /**
   * Subscribes all phones of the user to the notifications of their loyalty cards, but not of cards whose notifications
   * are turned off. Resolves to false if the caller should retry later.
   */
  async renewNotifications(): Promise<boolean> {
    const { id: userId, pushTokens } = await firstNotNull(this.store.object$('currentUser'));
    const variables = ownCards.variables(userId!, { limit: 100, nextToken: null });
    const cards = await this.ask(listUserLoyaltyCardsQuery, variables, 'user');
    // Retry only after a network failure: if the backend has refused the request, a retry wouldn't help.
    if (isFailure(cards)) return cards !== ErrorType.NETWORK;
    for (const card of cards.items) {
      if (!card.notificationsEnabled || goToPhones(card.pushSubscriptions, pushTokens ?? [])) continue;
      if (this.store.getObject('currentUser')?.id !== userId) return false;
      if ((await this.switchNotifications(true, card, true)) === ErrorType.NETWORK) return false;
    }
    return true;
  }

  /**
   * Removes a card from the user's cards. If this fails, shows a toast and resolves to false. If the outcome is
   * unknown, resolves to true: the list of cards then shows whether the card was removed.
   */
  async deleteLoyaltyCard(card: LoyaltyCard): Promise<boolean> {
    const input = { id: card.id, status: RecordStatus.INACTIVE };
    const failure = await this.feedback.whileLoading(translate('LOYALTY.removing'), () =>
      this.removals.remove({
        before: async () => card.notificationsEnabled && this.switchNotifications(false, card),
        send: () => this.ask(updateLoyaltyCardMutation, { input }, 'user'),
        isGone: async () => !(await this.fetchLoyaltyCard(card.id!)),
        takeFromList: () => this.collections.remove(ownCards, card),
      }),
    );
    if (failure !== ErrorType.ERROR) return true;
    const options = { duration: 3000, header: translate('COMMON.wentWrong') };
    void this.feedback.showToast(translate('LOYALTY.removeFailed'), options);
    return false;
  }

  /**
   * Turns a card's notifications on or off. Returns the changed fields of the card. After a failure, returns an
   * `ErrorType` or a message for the user.
   */
  private async switchNotifications(
    active: boolean,
    card: LoyaltyCard,
    updateCheck = false,
  ): Promise<LoyaltyCard | string> {
    const { id, publisherId, pushSubscriptions } = card;
    const user = this.store.getObject('currentUser')!;
    const input = JSON.stringify({
      id,
      pushTokens: user.pushTokens ?? [],
      userId: user.id,
      pushSubscriptions,
      publisherId,
      active,
      updateCheck,
      env: backendEnv,
    });
    const sent = await this.ask(toggleLoyaltyCardSNSQuery, { input }, 'user');
    const answer = readAnswer<{ statusCode: number; body?: string }>(sent);
    if (isFailure(answer)) return answer;
    if (answer.statusCode !== 200) return answer.body || translate('LOYALTY.unknownError');
    const subscribed = orNull(readAnswer<PushSubscription[]>(answer.body)) ?? [];
    // If only the list of phones is updated (`updateCheck`), don't change `notificationsEnabled`: the user may have
    // turned notifications on or off meanwhile.
    const changes = { ...(!updateCheck && { notificationsEnabled: active }), pushSubscriptions: subscribed };
    this.collections.update(ownCards, { id, ...changes });
    return changes;
  }
}
