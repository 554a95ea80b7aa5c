import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { RecordStatus } from 'app/api/enums/app-enums';
import { isFailure } from 'app/api/error-type';
import { getLoyaltyCardId } from 'app/api/models/loyalty-card-id';
import type {} from 'app/api/models/user';
import { injectLater } from 'app/core/inject-later';
import type { ModalOf, Modals, PropertiesOf } from 'app/core/modals';
import { noteView } from 'app/core/note-view';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PageOpenerService } from 'app/shared/page/page-opener.service';

/** Opens the modals that push notifications and links lead to. The methods don't wait until the modal is closed. */
@Injectable({ providedIn: 'root' })
export class PushModalsService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly pages = inject(PageOpenerService);
  private readonly router = inject(Router);
  private readonly ownEvents = injectLater(() =>
    import('app/my-events/my-events.service').then((m) => m.MyEventsService),
  );

  async openEventInviteModal(userEventId: string): Promise<void> {
    const hasLeft = noteView(this.router);
    const userEvent = await (await this.ownEvents()).getUserEvent(userEventId);
    // If the user has gone to another page meanwhile, don't open the modal there: the invitation is also in the user's
    // list of events.
    if (hasLeft()) return;
    const isOpen = userEvent && !isFailure(userEvent) && userEvent.status !== RecordStatus.INACTIVE;
    if (isOpen) this.open('event-invite-modal', { userEvent }, 'large-overlay-modal');
    // The event's page lets the user accept a declined invitation, explains a failure and offers a retry.
    else await this.pages.open(['my-event', userEventId], undefined, 'push');
  }

  async openTransactionModal(transactionId?: string, message?: string, cleared?: boolean): Promise<void> {
    this.open('push-transaction-modal', { transactionId, message, cleared }, 'datetime-modal');
  }

  async openRewardPointsModal(gift: {
    points?: number | string;
    businessName?: string;
    loyaltyCardId?: string;
    message?: string;
  }): Promise<void> {
    const { points, businessName, loyaltyCardId, message } = gift;
    this.open('reward-points-modal', { points, businessName, loyaltyCardId, message }, 'points-modal');
  }

  async openRewardGiftModal(
    gift: { id?: string; businessName?: string; message?: string },
    isFromLink = false,
  ): Promise<void> {
    const { id: rewardId, businessName, message } = gift;
    if (rewardId) this.open('reward-gift-modal', { rewardId, businessName, message, isFromLink }, 'gift-modal');
  }

  async openVirtualLoyaltyCard(publisherId: string): Promise<void> {
    const id = getLoyaltyCardId(this.store.getObject('currentUser')!.id!, publisherId);
    this.open('virtual-loyalty-card-modal', { id, showBackButton: true });
  }

  private open<Name extends keyof Modals>(
    selector: Name,
    properties: PropertiesOf<ModalOf<Name>>,
    cssClass?: string,
  ): void {
    // A blocked user may only see the page that says so: open no modal above that page.
    if (this.store.getObject('currentUser')?.blocked) return;
    void this.feedback.openModal(selector, properties, cssClass);
  }
}
