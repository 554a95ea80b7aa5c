import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { injectTranslate } from 'app/core/language/translate';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ShareService } from 'app/core/utils/share.service';
import { DirectionsService } from 'app/venue/directions/directions.service';
import { EventCardAction } from '../event-card/event-card-action';
import type { ListedEvent } from '../listed-event';

type Link = [name: string, open: (event: ListedEvent) => unknown];

/** Where the quick actions of the cards in the events tab lead. */
@Injectable({ providedIn: 'root' })
export class EventLinksService {
  private readonly analytics = inject(AnalyticsService);
  private readonly directions = inject(DirectionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  private readonly sharing = inject(ShareService);
  private readonly store = inject(StoreService);
  private readonly translate = injectTranslate();

  private readonly links: Partial<Record<EventCardAction, Link>> = {
    [EventCardAction.DIRECTIONS]: ['Directions', (event) => this.directions.openDirectionsModal(event)],
    [EventCardAction.ENTITY]: ['Venue', (event) => this.goToEntity(event)],
    [EventCardAction.LINEUP]: ['Line Up', (event) => this.openSchedules(event)],
    [EventCardAction.TICKETS]: ['Tickets', (event) => this.feedback.openModal('buy-tickets', { event })],
    [EventCardAction.SHARE]: ['Share', (event) => this.share(event)],
  };
  private isSharing = false;

  onEventCardAction(action: EventCardAction, event: ListedEvent): void {
    const [link, open] = this.links[action] ?? [];
    this.analytics.trackEvent('Quick Links', { type: 'Event', link });
    void open?.(event);
  }

  private goToEntity({ entity, entityId }: ListedEvent): void {
    const id = entity?.id ?? entityId;
    if (entity) this.store.setObject('currentEntity', entity); // its page begins with what is known here
    if (id) void this.navigation.navigateForward(['place', id]);
  }

  private openSchedules(event: ListedEvent): void {
    void this.feedback.openModal('timeline-modal', { event }, 'large-overlay-full-modal');
    this.analytics.trackEvent('App Feature Used', { feature: 'Line Up' });
  }

  private async share(event: ListedEvent): Promise<void> {
    if (this.isSharing) return; // a double tap shares once
    this.isSharing = true;
    const text = (key: string) => this.translate(`SHARE.${key}`, { value: event.title });
    const link = await this.sharing.generateShortLink('event', event, 'events');
    this.isSharing = false;
    await this.sharing.share(text('placeTitle'), text('placeMessage'), link, event, 'event');
  }
}
