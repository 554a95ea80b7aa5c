import { Component, inject, viewChild } from '@angular/core';
import { SessionService } from 'app/auth/session.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { OwnTickets } from './own-tickets.component';
import { TicketList } from './ticket-list.component';

/** The user's tickets, on a page of their own. */
@TrackViewEnter('UserTicketsPage')
@Component({
  selector: 'user-tickets',
  imports: [SharedModule, ErrorTypeComponent, OwnTickets, TicketList],
  templateUrl: './user-tickets.page.html',
  styleUrl: '../../shared/page/large-title.scss',
})
export class UserTicketsComponent {
  protected readonly session = inject(SessionService);
  protected readonly signInFirst = inject(SignInFirstService);

  protected readonly isSignedIn = slot(inject(StoreService).key$('authenticated'));
  private readonly tickets = viewChild(OwnTickets);

  protected ionViewWillEnter(): void {
    void this.tickets()?.read();
  }
}
