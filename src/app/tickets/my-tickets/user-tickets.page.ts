import { Component, inject } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { pause } from 'app/api/look-again';
import { SessionService } from 'app/auth/session.service';
import { UserService } from 'app/auth/user.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { injectReading } from 'app/shared/lists/reading';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { showSavedTickets } from './saved-tickets';
import { TicketList } from './ticket-list.component';

const longestRefresh = 5;

/** All tickets of the user that are still good. */
@TrackViewEnter('UserTicketsPage')
@Component({
  selector: 'user-tickets',
  imports: [SharedModule, ErrorTypeComponent, TicketList],
  templateUrl: './user-tickets.page.html',
  styleUrl: '../../shared/page/large-title.scss',
})
export class UserTicketsComponent {
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);
  protected readonly session = inject(SessionService);
  protected readonly signInFirst = inject(SignInFirstService);

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly tickets = slot(this.store.list$('userTickets'));

  private readonly read = injectReading(async () => {
    await showSavedTickets(this.store);
    await this.users.getUserTickets();
    void this.readRest();
  });

  protected ionViewWillEnter(): void {
    void this.read();
  }

  protected async refresh({ target }: RefresherCustomEvent): Promise<void> {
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
