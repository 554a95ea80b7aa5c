import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { EventType, ItemType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Entity } from 'app/api/models/entity';
import type { Sponsor } from 'app/api/models/page-sections';
import type { Publisher } from 'app/api/models/publisher';
import type { Timeslot } from 'app/api/models/timeline';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ShareService } from 'app/core/utils/share.service';
import { isOver } from 'app/shared/event-dates/upcoming';
import { type When, whenIs } from 'app/shared/event-dates/when-is';
import { injectOpenVenue } from 'app/shared/page/open-venue';
import { stackPage } from 'app/shared/page/stack-page';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import type { LoadedEvent } from '../loaded-event';
import { sharedEvent } from '../shared-event';
import { eventPath } from './event-path';

/** The actions behind the buttons of an event's page. */
@Injectable({ providedIn: 'root' })
export class EventActionsService {
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  private readonly openVenue = injectOpenVenue();
  private readonly router = inject(Router);
  private readonly sharing = inject(ShareService);
  private readonly signInFirst = inject(SignInFirstService);

  share(event: AnyEvent, ownDate?: () => When | null): void {
    void this.sharing.shareItem('event', sharedEvent(event, ownDate), 'event');
  }

  showMoreOptions(event: AnyEvent, linkedDate: () => When | null): void {
    const type = event.type === EventType.REPEAT ? 'REPEAT' : 'EVENT';
    const when = isOver(event) ? null : (linkedDate() ?? whenIs(event));
    const item = {
      ...sharedEvent(event, linkedDate),
      startDate: when?.start.toISOString(),
      endDate: when?.end?.toISOString(),
    };
    const parent = event.entity ?? event.publisher;
    void this.feedback.openModal('options-modal', { item, parent, type }, 'options-overlay-modal auto-height');
  }

  /** Opens the page of the promoter or the venue whose logo the event's page shows. */
  goToParent({ ownerType, publisher, entity }: AnyEvent): void {
    if (publisher && (ownerType === ItemType.PROMOTER || !entity)) this.goToPromoter(publisher);
    else if (entity) this.goToVenue(entity);
  }

  goToPromoter({ id }: Publisher): void {
    void this.navigation.navigateForward(['promoter', id, stackPage(this.router)]);
  }

  goToVenue(venue: Entity): void {
    // If an earlier version of the app has saved the venue on the device, the venue's id may be missing. Its page can't
    // be opened then.
    if (!venue.id) return this.feedback.showNotLoaded();
    void this.openVenue(venue, stackPage(this.router));
  }

  goToCategory(category: string): void {
    // Open the events tab as a new page with a "back" animation. Really going back would lose the chosen category.
    const back = { animated: true, animationDirection: 'back', replaceUrl: true } as const;
    void this.navigation.navigateRoot('tabs/tabs/events', { ...back, queryParams: { category } });
  }

  openContactModal(parent: AnyEvent | Entity | Publisher): void {
    void this.feedback.openModal('contact-modal', { parent, role: 'BUSINESS' }, 'auto-height ios-slide-modal');
  }

  openSchedules(event: AnyEvent): void {
    void this.feedback.openModal('timeline-modal', { event }, 'large-overlay-full-modal');
  }

  openTimelineItemModal(event: AnyEvent, item: Timeslot): void {
    const hideTime = event.timelines?.[0]?.hideTimes;
    void this.feedback.openModal('timeline-item-modal', { item, hideTime, event }, 'auto-height grow-shrink-modal');
  }

  /**
   * Opens the ticket shop. A guest signs in first. `linkedDate` is the occurrence that a friend's link has selected.
   */
  async openTickets(event: AnyEvent, linkedDate?: When | null): Promise<void> {
    const start = linkedDate?.start.getTime();
    const wayBack = eventPath(event, 'tickets', start);
    if (!(await this.signInFirst.ask(undefined, wayBack))) return;
    await this.feedback.openModal('buy-tickets', { event, start });
  }

  openTableModal(event: AnyEvent): void {
    void this.feedback.openModal('tables-modal', { tables: event.tables, event }, 'large-overlay-modal');
  }

  openImageGallery({ images, imagePrefixType }: LoadedEvent): void {
    if (images?.length) void this.feedback.openModal('image-gallery', { images, type: imagePrefixType }, 'image-modal');
  }

  openSponsor(sponsor: Sponsor): void {
    void this.feedback.openModal('sponsor-modal', { sponsor }, 'datetime-modal additional-options-modal');
  }
}
