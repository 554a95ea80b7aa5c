/*
 * Draws one slot as a button and emits the slot when the user taps it. The picture, the genres and
 * the time are each optional. While the slot is playing, a label takes the place of its date and
 * time. Both the label and the styling depend on `isPlaying`, which comes from the slot's start
 * and end.
 */
import { Component, computed, input, output } from '@angular/core';
import type { Timeslot } from 'app/api/models/timeline';
import { dateText } from 'app/core/utils/helpers/date-texts';
import type { Place } from 'app/core/utils/helpers/place-clock';
import { timeSpan } from 'app/shared/event-dates/clock-text';
import { SharedModule } from 'app/shared/shared.module';
import { SlotPicture } from './slot-picture.component';
import { isTimeslotNow } from './slot-status';

/** A slot in the preview of a line-up. */
@Component({
  selector: 'timeline-card',
  imports: [SharedModule, SlotPicture],
  template: `
    <button type="button" [class.playing]="isPlaying()" (click)="onTimelineItem.emit(item())">
      @if (!hideImage()) {
        <slot-picture [item]="item()" fallback="assets/icon/user-placeholder.png" />
      }
      <span>
        <strong>{{ item().title }}</strong>
        @if (item().genres; as genres) {
          <small>
            <ion-icon name="musical-notes" aria-hidden="true" />
            @for (genre of genres; track $index) {
              <span>{{ genre | titleCase }}</span>
            }
          </small>
        }
        @if (!hideTime()) {
          @if (isPlaying()) {
            <small class="now">{{ 'TIMELINE.playingNow' | translate }}</small>
          } @else {
            <small>{{ time() }}</small>
          }
        }
      </span>
    </button>
  `,
  styleUrl: './timeline-card.component.scss',
})
export class TimelineCardComponent {
  readonly item = input.required<Timeslot>();
  /** The event's place. The date is shown in its time zone. */
  readonly place = input<Place | null>();
  /**
   * Also hides the label of a slot that is playing, but the button keeps its `playing` class.
   */
  readonly hideTime = input<boolean | null>();
  readonly hideImage = input<boolean | null>();

  readonly onTimelineItem = output<Timeslot>();

  protected readonly isPlaying = computed(() => isTimeslotNow(this.item()));
  /**
   * The date comes from `startDate`, but the hours come from the separate fields `startTime` and
   * `endTime`, so either part can be absent. The dot is placed only between two parts that exist:
   * a slot with a date but no `startTime` shows just the date, and a slot with neither gives an
   * empty text.
   */
  protected readonly time = computed(() => {
    const { startDate, startTime, endTime } = this.item();
    const date = startDate && dateText(startDate, 'D MMMM', this.place());
    return [date, startTime && timeSpan(startTime, endTime)].filter(Boolean).join(' · ');
  });
}
