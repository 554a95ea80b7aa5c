import { Component, inject } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { pause } from 'app/api/look-again';
import { showSavedList } from 'app/auth/collections/saved-list';
import { UserService } from 'app/auth/user.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { injectReading } from 'app/shared/lists/reading';
import { listedTickets } from '../own-tickets';
import { TicketList } from './ticket-list.component';

const longestRefresh = 5;

/** All tickets of the signed-in user that are still good, read as soon as they are on view. */
@Component({
  selector: 'own-tickets',
  imports: [TicketList],
  template: `<ticket-list [page]="tickets()" (needed)="loadMore($event)" />`,
})
export class OwnTickets {
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);

  protected readonly tickets = slot(this.store.list$('userTickets'));

  readonly read = injectReading(async () => {
    await showSavedList(this.store, 'userTickets', listedTickets);
    await this.users.getUserTickets();
    void this.readRest();
  });

  constructor() {
    void this.read();
  }

  async refresh({ target }: RefresherCustomEvent): Promise<void> {
    await Promise.race([this.read(), pause(longestRefresh)]);
    await target.complete();
  }

  protected loadMore(nextPage: boolean): void {
    void (nextPage ? this.readRest() : this.read());
  }

  /** Doesn't wait until somebody scrolls: at the door, friends need theirs, perhaps without a connection. */
  private async readRest(): Promise<void> {
    const token = this.tickets()?.nextToken;
    if (!token) return;
    await this.users.getUserTickets(true);
    if (this.tickets()?.nextToken !== token) await this.readRest();
  }
}
