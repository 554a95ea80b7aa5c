import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { RefresherCustomEvent } from '@ionic/angular';
import { NavController } from '@ionic/angular/nav-controller';
import { showSavedList } from 'app/auth/collections/saved-list';
import { MyThings } from 'app/auth/my-things.component';
import { now } from 'app/core/clock';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { listedEvents } from 'app/events/attendance/own-events';
import { monthOf } from 'app/shared/event-dates/when-texts';
import { injectReading } from 'app/shared/lists/reading';
import { LargeTitle } from 'app/shared/page/large-title.component';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { OwnTickets } from 'app/tickets/my-tickets/own-tickets.component';
import { EventsByDatePipe } from '../events-by-date.pipe';
import { MyEventsService } from '../my-events.service';
import { NoEvents } from '../no-events.component';
import { type OwnEvent, eventsToCome } from '../own-event';
import { NextEventCard } from './next-event-card.component';
import { nextFirst } from './next-first';
import { OwnEventRow } from './own-event-row.component';

type View = 'EVENTS' | 'TICKETS';

/** The user's events and, behind a second button, the user's tickets. */
@TrackViewEnter('MyEventsPage')
@Component({
  selector: 'my-events',
  imports: [
    SharedModule,
    LargeTitle,
    MyThings,
    NextEventCard,
    NoEvents,
    OwnEventRow,
    OwnTickets,
    SkeletonListComponent,
  ],
  templateUrl: './my-events.page.html',
  styleUrls: [
    '../../shared/lists/heading.scss',
    '../../shared/lists/removal.scss',
    '../../shared/page/large-title.scss',
    './my-events.page.scss',
  ],
})
export class MyEventsPage {
  private readonly events = inject(MyEventsService);
  private readonly navigation = inject(NavController);
  private readonly store = inject(StoreService);

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly user = slot(this.store.object$('currentUser'));
  protected readonly userEvents = this.events.userEvents;
  protected readonly nextFirst = computed(() =>
    nextFirst(new EventsByDatePipe().transform(this.userEvents()?.items ?? []), now()),
  );
  protected readonly monthOf = monthOf;
  private readonly tickets = viewChild(OwnTickets);

  protected readonly eventTicketsView = signal<View>(
    inject(ActivatedRoute).snapshot.url[0]?.path === 'tickets' ? 'TICKETS' : 'EVENTS',
  );

  private readonly readEvents = injectReading(async () => {
    // Wait for the time zones. Otherwise, times would be compared in the phone's time zone, and an event in a distant
    // city could count as over while it is still on.
    await zonesKnown();
    // If the saved list has only declined invitations, the page would say that there are no events: wait for the new
    // list instead.
    await showSavedList(this.store, 'userEvents', (saved) => (eventsToCome(saved).length ? listedEvents(saved) : []));
    await this.events.fetchUserEvents();
  });
  private isRemoving = false;

  protected ionViewWillEnter(): void {
    // Remove the number of new events from the account tab's badge. The badge of each event stays: it counts the
    // event's unread updates.
    this.store.capCounter('userEvents', 0);
    void this.readEvents();
    void this.tickets()?.read();
  }

  protected ionViewWillLeave(): void {
    // The user has seen the events that arrived while this page was open, so remove them from the account tab's badge.
    this.store.capCounter('userEvents', 0);
  }

  protected async refresh(pull: RefresherCustomEvent): Promise<void> {
    const tickets = this.tickets();
    if (tickets) return tickets.refresh(pull);
    await this.readEvents();
    await pull.target.complete();
  }

  /** Loads the next page of events. If the first page has failed, loads it again. */
  protected loadMore(): void {
    void (this.userEvents()?.nextToken ? this.events.fetchUserEvents(true) : this.readEvents());
  }

  protected goToEvent({ id }: OwnEvent): void {
    void this.navigation.navigateForward(['/my-event', id]);
  }

  protected async delete(userEvent: OwnEvent): Promise<void> {
    if (this.isRemoving) return;
    this.isRemoving = true;
    await this.events.deleteUserEvent(userEvent);
    this.isRemoving = false;
  }
}
