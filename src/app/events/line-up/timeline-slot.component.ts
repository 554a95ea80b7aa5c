/*
 * Shows one row of the whole line-up. The slot's status sets the `playing` class on the host and
 * decides whether a reminder is looked up at all. `TimelineModalComponent` holds these rows, uses
 * `element` to scroll to one of them, and calls `checkReminder` again after the slot's details
 * were closed.
 */
import { Component, ElementRef, type OnInit, computed, inject, input, output, signal } from '@angular/core';
import type { Timeslot } from 'app/api/models/timeline';
import { DirectionsService } from 'app/location/directions/directions.service';
import { LocalPushService } from 'app/shared/reminders/local-push.service';
import { SharedModule } from 'app/shared/shared.module';
import { SlotPicture } from './slot-picture.component';
import { slotStatus } from './slot-status';

/** A slot in the line-up: the act, its times, whether it is playing, and whether the user has set a reminder. */
@Component({
  selector: 'timeline-slot',
  imports: [SharedModule, SlotPicture],
  templateUrl: './timeline-slot.component.html',
  styleUrl: './timeline-slot.component.scss',
  host: { '[class.playing]': "status() === 'ACTIVE'" },
})
export class TimelineSlotComponent implements OnInit {
  protected readonly directions = inject(DirectionsService);
  private readonly reminders = inject(LocalPushService);

  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /**
   * The modal finds the row to scroll to by comparing this object with `===`, so it must be the
   * slot itself, not a copy.
   */
  readonly item = input.required<Timeslot>();
  readonly hideTime = input<boolean | null>();
  readonly hideImage = input<boolean | null>();

  readonly openTimeslot = output<Timeslot>();

  protected readonly status = computed(() => slotStatus(this.item()));
  /**
   * Joins only the times that exist: 20:00 and 21:30 give "20:00 - 21:30", and without an end just
   * "20:00" is shown.
   */
  protected readonly times = computed(() => {
    const { startTime, endTime } = this.item();
    return !this.hideTime() && startTime ? [startTime, endTime].filter(Boolean).join(' - ') : null;
  });
  protected readonly hasReminder = signal(false);

  ngOnInit(): void {
    void this.checkReminder();
  }

  async checkReminder(): Promise<void> {
    const { id } = this.item();
    // Only a slot still to come is looked up. For others the signal keeps its last value, which is
    // false at first.
    if (id && this.status() === 'PENDING') this.hasReminder.set(await this.reminders.isAlreadyPending(id));
  }
}
