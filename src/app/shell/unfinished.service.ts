import { Injectable, inject } from '@angular/core';
import { isUnsettled } from 'app/bookings/tables/unsettled-table';
import { firstNotNull } from 'app/core/first-not-null';
import { injectLater } from 'app/core/inject-later';
import { forgetPaymentCards } from 'app/core/store/forget-payment-cards';
import { StoreService } from 'app/core/store/store.service';
import { forgetOldTries } from 'app/core/unsettled';
import { keptMessages } from 'app/notifications/chat/kept-messages';
import { unsettledUses } from 'app/offers/claimed/unsettled-uses';

/**
 * Continues tasks that were unfinished when the app was last closed, such as sending messages, and deletes old saved
 * data.
 */
@Injectable({ providedIn: 'root' })
export class UnfinishedService {
  private readonly store = inject(StoreService);

  private readonly claimedOffers = injectLater(() =>
    import('app/offers/claimed-offers.service').then((m) => m.ClaimedOffersService),
  );
  private readonly outbox = injectLater(() => import('app/notifications/chat/outbox').then((m) => m.Outbox));
  private readonly unsettledTables = injectLater(() =>
    import('app/bookings/tables/unsettled-tables.service').then((m) => m.UnsettledTablesService),
  );

  goOn(): void {
    void forgetPaymentCards();
    void forgetOldTries();
    this.sendKeptMessages().catch(() => undefined);
    this.settleTables();
    this.settleUses().catch(() => undefined);
  }

  /** Sends the messages that the user wrote while offline. This doesn't depend on the page that is open. */
  private async sendKeptMessages(): Promise<void> {
    if (await keptMessages.read()) await this.outbox();
  }

  /**
   * Whenever the user's bookings are loaded, checks whether another booking has the same table at the same time. The
   * booking form normally does this, but may have been closed before the check ended.
   */
  private settleTables(): void {
    this.store.list$('userBookings').subscribe((list) => {
      if (!list?.items.some(isUnsettled)) return;
      this.unsettledTables().then(
        (tables) => tables.settle(list.items),
        () => undefined,
      );
    });
  }

  /**
   * If the outcome of using a reward is unknown, finds out whether the reward has been used. That can't wait until
   * the user opens the reward's page: a used reward can be shown to the staff for a few minutes only.
   */
  private async settleUses(): Promise<void> {
    const { id } = await firstNotNull(this.store.object$('currentUser'));
    const uses = await unsettledUses.list(id!);
    if (!uses.length) return;
    const claims = await this.claimedOffers();
    for (const [subject, use] of uses) void claims.settleUse(subject, use);
  }
}
