import { Injectable, inject } from '@angular/core';
import { isUnsettled } from 'app/bookings/tables/unsettled-table';
import { injectLater } from 'app/core/inject-later';
import { forgetPaymentCards } from 'app/core/store/forget-payment-cards';
import { StoreService } from 'app/core/store/store.service';
import { forgetOldTries } from 'app/core/unsettled';
import { keptMessages } from 'app/notifications/chat/kept-messages';

/** Goes on with what the app had to leave when it was last closed, and forgets what is left of long ago. */
@Injectable({ providedIn: 'root' })
export class UnfinishedService {
  private readonly store = inject(StoreService);

  private readonly outbox = injectLater(() => import('app/notifications/chat/outbox').then((m) => m.Outbox));
  private readonly unsettledTables = injectLater(() =>
    import('app/bookings/tables/unsettled-tables.service').then((m) => m.UnsettledTablesService),
  );

  goOn(): void {
    void forgetPaymentCards();
    void forgetOldTries();
    this.sendKeptMessages().catch(() => undefined);
    this.settleTables();
  }

  /** What the user wrote without a connection goes out, wherever they are by now. */
  private async sendKeptMessages(): Promise<void> {
    if (await keptMessages.read()) await this.outbox();
  }

  /** Whichever page reads the user's bookings: a form may have ended before it knew whose the table is. */
  private settleTables(): void {
    this.store.list$('userBookings').subscribe((list) => {
      if (!list?.items.some(isUnsettled)) return;
      this.unsettledTables().then(
        (tables) => tables.settle(list.items),
        () => undefined,
      );
    });
  }
}
