/*
 * Shows the `userTickets` list of the store, combined with the user's events. `read` first shows
 * the tickets kept on the device and then requests the current ones; both go through the store,
 * from which the list on the page is computed. Reading starts when the page is created, and again
 * after a changed event or a pull to refresh.
 */
import { Component, computed, inject } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { NavController } from '@ionic/angular/nav-controller';
import type { Ticket } from 'app/api/models/ticket';
import { waitFor } from 'app/api/retries';
import { keptTickets } from 'app/auth/collections/own-tickets';
import { showSavedList } from 'app/auth/collections/saved-list';
import { MyThings } from 'app/auth/my-things.component';
import { UserService } from 'app/auth/user.service';
import { listenTo } from 'app/core/event-bus.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { injectReading } from 'app/shared/lists/reading';
import { SharedModule } from 'app/shared/shared.module';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { eventOf, isCancelled, pictureOf } from './ticket-event';
import { TicketPricePipe } from './ticket-price.pipe';
import { injectUserEvents, listedTickets } from './ticket-when';

/**
 * Limits how long the refresher stays visible, not how long the reading may take.
 */
const longestRefresh = 5000;

/** Lists the signed-in user's valid tickets by month. A tap opens the ticket with its code. */
@Component({
  selector: 'own-tickets',
  imports: [SharedModule, EmojiStateComponent, MyThings, TicketPricePipe],
  templateUrl: './own-tickets.component.html',
  styleUrls: ['../../shared/lists/heading.scss', '../../shared/lists/row.scss'],
})
export class OwnTickets {
  private readonly navigation = inject(NavController);
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);

  private readonly page = slot(this.store.list$('userTickets'));
  private readonly userEvents = injectUserEvents();
  protected readonly tickets = computed(() => {
    // While the store has no list, its empty value is passed on as it is, so that the template can
    // tell it from a list without tickets. The copy keeps the other fields of the page, such as
    // `nextToken`.
    const page = this.page();
    return page && { ...page, items: listedTickets(page.items, this.userEvents()) };
  });
  protected readonly eventOf = eventOf;
  protected readonly isCancelled = isCancelled;
  protected readonly pictureOf = pictureOf;

  readonly read = injectReading(async () => {
    // Must come before the request, so that kept tickets can show while the answer is on its way.
    await showSavedList(this.store, 'userTickets', keptTickets);
    await this.users.getUserTickets();
  });

  constructor() {
    listenTo('event:changed', () => void this.read(true));
    void this.read();
  }

  async refresh({ target }: RefresherCustomEvent): Promise<void> {
    // The race doesn't stop the slower side: a reading that takes longer goes on, and its tickets
    // still appear later.
    await Promise.race([this.read(), waitFor(longestRefresh)]);
    await target.complete();
  }

  /** Loads the next page. If the first page has failed, loads the first page again. */
  protected loadMore(): void {
    // Without a `nextToken` there is no next page to ask for, so the reading starts from the
    // beginning.
    void (this.page()?.nextToken ? this.users.getUserTickets(true) : this.read());
  }

  protected goToTicket({ id }: Ticket): void {
    void this.navigation.navigateForward(['/tickets', id]);
  }
}
