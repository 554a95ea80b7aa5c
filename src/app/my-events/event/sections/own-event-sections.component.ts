import { Component, computed, input, viewChild } from '@angular/core';
import { RecordStatus } from 'app/api/enums/app-enums';
import { ownWhen } from 'app/events/attendance/own-when';
import { GettingThere } from 'app/location/directions/getting-there.component';
import { type OwnEvent, hasDayCome, isOwnEventOver } from 'app/my-events/own-event';
import { BuyTickets } from './buy-tickets.component';
import { EventContact } from './event-contact.component';
import { EventDocuments } from './event-documents.component';
import { EventNews } from './event-news.component';
import { EventTables } from './event-tables.component';
import { EventTickets } from './event-tickets.component';
import { HostsWishes } from './hosts-wishes.component';

/** The sections on the page of the user's event. Each one is hidden while it is empty. */
@Component({
  selector: 'own-event-sections',
  imports: [BuyTickets, EventContact, EventDocuments, EventNews, EventTables, EventTickets, GettingThere, HostsWishes],
  template: `
    @let event = ownEvent().event;
    @if (!isCancelled()) {
      <hosts-wishes [wishes]="event.influencerInfo" [isFolded]="isTheDay()" />
      <event-documents [documents]="ownEvent().documents" />
      @if (!isOver()) {
        <buy-tickets-section [event]="event" />
      }
    }
    <event-tables [event]="event" />
    <event-tickets [ownEvent]="ownEvent()" />
    <event-news [event]="event" [updates]="ownEvent().updates" />
    @if (!isCancelled() && !isOver()) {
      <getting-there [event]="event" />
    }
    <event-contact [event]="event" />
  `,
})
export class OwnEventSections {
  private readonly tables = viewChild.required(EventTables);
  private readonly tickets = viewChild.required(EventTickets);

  readonly ownEvent = input.required<OwnEvent>();

  protected readonly isCancelled = computed(() => this.ownEvent().event.status === RecordStatus.DELETED);

  protected readonly isOver = computed(() => isOwnEventOver(this.ownEvent()));
  /**
   * Whether the user goes to the event and its day has come. If so, the section about posting on social media is
   * folded, so that the tickets and the directions move up.
   */
  protected readonly isTheDay = computed(() => {
    const when = ownWhen(this.ownEvent());
    return this.ownEvent().status === RecordStatus.ACTIVE && !!when && hasDayCome(when);
  });

  /** Loads tables and tickets again, since the user may have got some on another page. */
  readAgain(): void {
    void this.tables().read();
    void this.tickets().read();
  }
}
