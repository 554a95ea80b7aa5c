import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getUserSubscriptionsQuery } from 'app/api/documents/follows';
import { orNull } from 'app/api/error-type';
import type { Subscriber } from 'app/api/models/subscriber';
import { isUnanswered } from 'app/api/reach';
import { ownFollows } from 'app/auth/collections/own-follows';
import { StoreService } from 'app/core/store/store.service';
import { SubscriptionService } from './subscription.service';

const pageSize = 100;

/**
 * After the user's phones have changed, subscribes all current phones to the notifications of the venues and promoters
 * that the user follows. Skips follows whose notifications are turned off.
 */
@Injectable({ providedIn: 'root' })
export class FollowRenewal extends ApiService {
  private readonly store = inject(StoreService);
  private readonly subscriptions = inject(SubscriptionService);

  /**
   * Subscribes the user's phones to the notifications of all venues and promoters that the user follows. Returns false
   * if the caller should retry later.
   */
  async renewAll(): Promise<boolean> {
    const follows = await this.withNotifications();
    for (const follow of follows ?? []) {
      // If the backend refuses a subscription, continue with the next one: a retry would be refused, too.
      const isCutShort = await this.subscriptions.renew(follow).then(() => false, isUnanswered);
      if (isCutShort) return false;
    }
    return !!follows;
  }

  private async withNotifications(): Promise<Subscriber[] | null> {
    const userId = this.store.getObject('currentUser')?.id;
    const follows: Subscriber[] = [];
    let nextToken: string | null = null;
    do {
      const variables = ownFollows.variables(userId!, { limit: pageSize, nextToken });
      const page = orNull(await this.ask(getUserSubscriptionsQuery, variables, 'user'))?.subscriptions;
      if (!page) return null;
      follows.push(...page.items.filter(({ notificationsEnabled }) => notificationsEnabled));
      nextToken = page.nextToken ?? null;
    } while (nextToken);
    return follows;
  }
}
