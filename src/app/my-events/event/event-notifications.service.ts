import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { RecordStatus } from 'app/api/enums/app-enums';
import { isFailure } from 'app/api/error-type';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { filter, take } from 'rxjs';
import { MyEventsService } from '../my-events.service';
import { ShownEvent } from './shown-event.service';

/** Turns the notifications of the page's event on and off. Each page has its own instance. */
@Injectable()
export class EventNotifications {
  private readonly events = inject(MyEventsService);
  private readonly feedback = inject(FeedbackService);
  private readonly shown = inject(ShownEvent);

  /** The new position of the switch while the request is running; otherwise null. */
  private readonly wanted = signal<boolean | null>(null);
  readonly isSwitching = computed(() => this.wanted() !== null);
  readonly areOn = computed(() => this.wanted() ?? !!this.shown.ownEvent()?.subscriptionActive);

  constructor() {
    // Turn notifications on if the user's phones lack them: the user may have a new phone, or have just accepted an
    // invitation.
    toObservable(computed(() => this.shown.isRead() && this.shown.ownEvent()?.status === RecordStatus.ACTIVE))
      .pipe(filter(Boolean), take(1), takeUntilDestroyed())
      .subscribe(() => void this.events.activeNotificationsForNewUser(this.shown.ownEvent()!));
  }

  async switch(isOn: boolean): Promise<void> {
    if (this.isSwitching()) return;
    this.wanted.set(isOn);
    const ownEvent = this.shown.ownEvent()!;
    const isSwitched = await this.events.toggleEventSubscription(isOn ? 'subscribe' : 'unsubscribe', ownEvent);
    // If the request has failed, the change may still have been saved: load the event to find out.
    const found = isSwitched ? null : await this.events.getUserEvent(ownEvent.id!);
    if (isFailure(found)) this.shown.readLater(found);
    this.wanted.set(null);
    if (this.areOn() === isOn) return;
    void this.feedback.showToast(translate('TOAST.ERRORS.notifications'), { duration: 3000 });
  }
}
