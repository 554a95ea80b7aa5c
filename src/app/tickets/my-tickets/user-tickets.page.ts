/*
 * Hosts the list of tickets and has it read again whenever the page is entered.
 */
import { Component, inject, viewChild } from '@angular/core';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { LargeTitle } from 'app/shared/page/large-title.component';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { OwnTickets } from './own-tickets.component';

/** The page that lists the user's tickets. */
@TrackViewEnter('UserTicketsPage')
@Component({
  selector: 'user-tickets',
  imports: [SharedModule, LargeTitle, OwnTickets],
  templateUrl: './user-tickets.page.html',
  styleUrl: '../../shared/page/large-title.scss',
})
export class UserTicketsComponent {
  protected readonly user = slot(inject(StoreService).object$('currentUser'));
  /**
   * Throws if it is read before the view exists, so use it only from then on.
   */
  private readonly tickets = viewChild.required(OwnTickets);

  /**
   * Ionic keeps a page alive beneath the one opened from it, so creation alone wouldn't refresh
   * the list on return.
   */
  protected ionViewWillEnter(): void {
    void this.tickets().read();
  }
}
