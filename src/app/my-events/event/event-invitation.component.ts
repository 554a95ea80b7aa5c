/*
 * Lets the user answer an invitation once. Both answers go through `updateUserEvent` and share the
 * flag `isAnswered`, which is set before the request, so a second tap does nothing. Accepting
 * waits for the result, and then celebrates and counts the attendance; declining leaves the page
 * at once.
 */
import { Component, computed, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { RecordStatus } from 'app/api/enums/app-enums';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { CelebrationService } from 'app/loyalty/celebration/celebration.service';
import { SharedModule } from 'app/shared/shared.module';
import { aroundEvent } from '../around-event';
import { MyEventsService } from '../my-events.service';
import type { OwnEvent } from '../own-event';

/** Asks whether the user comes to a private event. */
@Component({
  selector: 'event-invitation',
  imports: [SharedModule],
  templateUrl: './event-invitation.component.html',
  styleUrl: './event-invitation.component.scss',
})
export class EventInvitation {
  private readonly celebrations = inject(CelebrationService);
  private readonly usage = inject(UsageService);
  private readonly events = inject(MyEventsService);
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);

  readonly ownEvent = input.required<OwnEvent>();

  protected readonly text = computed(() => aroundEvent('PROFILE.MY-EVENTS.invitationQuestion'));
  private isAnswered = false;

  protected async acceptInvite(): Promise<void> {
    if (this.isAnswered) return;
    this.isAnswered = true;
    const accepted = await this.feedback.whileLoading(translate('COMMON.justAMoment'), () =>
      this.events.updateUserEvent(this.ownEvent(), { status: RecordStatus.ACTIVE }),
    );
    // Takes the flag back if the update gave no result, so the user can try again. After a success
    // it stays set.
    this.isAnswered = !!accepted;
    if (!accepted) return;
    this.celebrations.startCelebration();
    const { event } = accepted;
    // The count needs an id of the business: the event's own, else that of its publisher, else
    // 'na'.
    this.usage.addEventCount({ ...event, publisherId: event.publisherId ?? event.publisher?.id ?? 'na' }, 'attending');
  }

  /**
   * Declines the invitation, and closes the page without waiting for the response. If the request fails, a toast
   * appears on the page that is visible then.
   */
  protected declineInvite(): void {
    // Also stops a decline while an acceptance is still being sent, so the two statuses can't be
    // requested together.
    if (this.isAnswered) return;
    this.isAnswered = true;
    void this.events.updateUserEvent(this.ownEvent(), { status: RecordStatus.INACTIVE });
    void this.navigation.navigateBack('/tabs/tabs/account');
  }
}
