/*
 * Shows a slot's picture and times, and lets the user set a reminder for it. When the modal opens,
 * it looks up whether a reminder is already pending, which decides whether `canRemind` offers one.
 * `onNotify` asks `remind` to check the permission and schedule the reminder, and closes the modal
 * if that succeeded. The line-up below then checks its row again.
 */
import { Component, DestroyRef, type OnInit, computed, inject, input, signal } from '@angular/core';
import { mdiSpotify } from '@mdi/js';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Timeslot } from 'app/api/models/timeline';
import { translate } from 'app/core/language/texts';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { drawnIcon } from 'app/shared/drawn-icon';
import { timeSpan } from 'app/shared/event-dates/clock-text';
import { placeOf } from 'app/shared/event-dates/when-is';
import { ReadMoreComponent } from 'app/shared/page/read-more.component';
import { LocalPushService } from 'app/shared/reminders/local-push.service';
import { SharedModule } from 'app/shared/shared.module';
import { SlotArtist } from './slot-artist.component';
import { slotPicture } from './slot-picture.component';
import { slotReminder } from './slot-reminder';
import { slotStatus } from './slot-status';

/** Shows the details of one slot in a line-up. */
@Component({
  selector: 'timeline-item-modal',
  imports: [SharedModule, ReadMoreComponent, SlotArtist],
  templateUrl: './timeline-item.modal.html',
  styleUrls: ['../../shared/buttons/on-picture.scss', './timeline-item.modal.scss'],
})
export class TimelineItemModalComponent implements OnInit {
  /**
   * Only a type: `declare` creates no field at run time. When `TimelineModalComponent` gets this
   * answer, it closes the line-up too.
   */
  declare readonly answer: 'navigate';

  private readonly destroyRef = inject(DestroyRef);
  protected readonly feedback = inject(FeedbackService);
  private readonly permissions = inject(PermissionsService);
  private readonly reminders = inject(LocalPushService);

  readonly item = input.required<Timeslot>();
  readonly event = input.required<AnyEvent>();
  readonly hideTime = input<boolean | null>();

  protected readonly spotify = drawnIcon(mdiSpotify);
  protected readonly picture = computed(() => slotPicture(this.item(), 600));
  protected readonly place = computed(() => placeOf(this.event()));
  protected readonly times = computed(() => {
    const { startTime, endTime } = this.item();
    return !this.hideTime() && startTime ? timeSpan(startTime, endTime) : null;
  });
  /**
   * False until the lookup in `ngOnInit` has answered, so `canRemind` can be true for a moment
   * although a reminder exists.
   */
  private readonly hasReminder = signal(false);
  /**
   * `slotReminder` relies on both the id and the start of a slot. The id is checked here, and a
   * slot without a start is never `PENDING`.
   */
  protected readonly canRemind = computed(
    () => !!this.item().id && slotStatus(this.item()) === 'PENDING' && !this.hasReminder(),
  );
  protected readonly busy = signal(false);

  async ngOnInit(): Promise<void> {
    const { id } = this.item();
    // A slot without an id can't have a reminder, since reminders are found by the slot's id.
    if (id) this.hasReminder.set(await this.reminders.isAlreadyPending(id));
  }

  protected async onNotify(): Promise<void> {
    if (this.busy()) return;
    // Set before the first `await`, so a second tap returns above while the first is still being
    // handled.
    this.busy.set(true);
    // If the user has already closed this modal, don't close again: that would close the line-up below.
    if ((await this.remind()) && !this.destroyRef.destroyed) await this.feedback.closeModal();
    // If the reminder wasn't set, the modal stays open and the user can try again.
    this.busy.set(false);
  }

  /**
   * The result tells `onNotify` whether to close the modal. After a denied permission it is false,
   * so the modal stays.
   */
  private async remind(): Promise<boolean> {
    // Send the user to the phone's settings only if the permission was denied for good. After a first refusal on
    // Android, the system can still ask again.
    if ((await this.permissions.checkPermissions('local-push')) === 'denied') {
      // Not awaited, so `busy` doesn't stay on until the user has answered the alert.
      void this.permissions.openPermissionsAlert('local-push');
      return false;
    }
    // `slotReminder` leaves out the title, so it is added here. If the act moves later,
    // `moveSlotReminders` takes the title from the pending reminder.
    const reminder = { ...slotReminder(this.item(), this.event()), title: translate('PUSH.localTitle') };
    return this.reminders.scheduleNotification(reminder, true);
  }
}
