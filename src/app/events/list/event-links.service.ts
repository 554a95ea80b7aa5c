/*
 * Maps the quick actions of an event card to a name for analytics and a function that opens the
 * target. A tap in the events tab goes through `onEventCardAction`, which records the name and
 * then hands over to `open`; calling `open` directly skips that record. Both read the same table,
 * so an action without an entry opens nothing, though its tap is still recorded, without a link
 * name.
 */
import { Injectable, inject } from '@angular/core';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { ShareService } from 'app/core/utils/share.service';
import { DirectionsService } from 'app/location/directions/directions.service';
import { EventCardAction } from '../event-card/event-card-action';
import { EventActionsService } from '../event/event-actions.service';
import type { ListedEvent } from '../listed-event';
import { sharedEvent } from '../shared-event';

type Link = [name: string, open: (event: ListedEvent) => unknown];

/** Opens the targets of the quick actions on an event card. */
@Injectable({ providedIn: 'root' })
export class EventLinksService {
  private readonly analytics = inject(AnalyticsService);
  private readonly directions = inject(DirectionsService);
  private readonly page = inject(EventActionsService);
  private readonly sharing = inject(ShareService);

  /**
   * Partial, because an action may have no entry; lookups therefore need `?.`.
   */
  private readonly links: Partial<Record<EventCardAction, Link>> = {
    [EventCardAction.DIRECTIONS]: ['Directions', (event) => this.directions.openDirectionsModal(event)],
    [EventCardAction.ENTITY]: ['Venue', ({ entity }) => entity && this.page.goToVenue(entity)],
    [EventCardAction.LINEUP]: ['Line Up', (event) => this.openSchedules(event)],
    [EventCardAction.TICKETS]: ['Tickets', (event) => this.page.openTickets(event)],
    [EventCardAction.SHARE]: [
      'Share',
      (event) => this.sharing.shareItem('event', sharedEvent(event), 'event', 'place'),
    ],
  };

  /** Counts a tap on a quick action in the events tab, and opens its target. */
  onEventCardAction(action: EventCardAction, event: ListedEvent): void {
    this.analytics.trackEvent('Quick Links', { type: 'Event', link: this.links[action]?.[0] });
    this.open(action, event);
  }

  open(action: EventCardAction, event: ListedEvent): void {
    void this.links[action]?.[1](event);
  }

  /**
   * Counted here, so that `open` counts it too. A tap in the events tab thus sends two records,
   * "Quick Links" and "App Feature Used".
   */
  private openSchedules(event: ListedEvent): void {
    this.page.openSchedules(event);
    this.analytics.trackEvent('App Feature Used', { feature: 'Line Up' });
  }
}
