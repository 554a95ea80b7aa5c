/*
 * Previews the line-up of the first stage as a section of cards. It opens nothing itself: taps on
 * a card or on the button for the whole line-up are passed on to the parent as outputs. The values
 * are derived from `event`, so a new event updates the section.
 */
import { Component, computed, input, output } from '@angular/core';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Timeslot } from 'app/api/models/timeline';
import { placeOf } from 'app/shared/event-dates/when-is';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { isPastTimeline } from './is-past-timeline';
import { nextSlots } from './lineup-order';
import { TimelineCardComponent } from './timeline-card.component';

/** The first slots of an event's line-up, for the event's page. Hidden once the line-up is over. */
@Component({
  selector: 'timeline-section',
  imports: [TimelineCardComponent, ZelkSectionComponent],
  template: `
    @if (lineUp()?.timeslots?.length; as count) {
      <zelk-section
        padding
        [title]="lineUp()?.title"
        [seeAllBtn]="count > 2 || event().timelines!.length > 1"
        (onSeeAll)="openTimelineEvent.emit()"
      >
        <ng-template>
          @for (slot of slots(); track slot) {
            <timeline-card
              [item]="slot"
              [place]="place()"
              [hideTime]="lineUp()?.hideTimes"
              [hideImage]="!hasImages()"
              (onTimelineItem)="openTimelineItemEvent.emit($event)"
            />
          }
        </ng-template>
      </zelk-section>
    }
  `,
})
export class TimelineSectionComponent {
  readonly event = input.required<AnyEvent>();

  readonly openTimelineEvent = output();
  readonly openTimelineItemEvent = output<Timeslot>();

  protected readonly place = computed(() => placeOf(this.event()));
  /**
   * Null or undefined hides the section. The other stages aren't previewed, but if there are any,
   * the button for the whole line-up appears even if this stage has only one or two slots.
   */
  protected readonly lineUp = computed(() => {
    const timelines = this.event().timelines ?? [];
    return isPastTimeline(timelines) ? null : timelines[0];
  });
  protected readonly slots = computed(() => nextSlots(this.lineUp()?.timeslots, 3));
  /**
   * Looks at the slots of all stages, not just at the cards shown. A single picture anywhere gives
   * each card its round picture, and slots without one show the icon. If no slot has a picture,
   * the cards leave out that space.
   */
  protected readonly hasImages = computed(() =>
    this.event().timelines?.some(({ timeslots }) => timeslots?.some(({ image }) => image)),
  );
}
