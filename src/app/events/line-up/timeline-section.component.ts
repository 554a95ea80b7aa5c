import { Component, computed, input, output } from '@angular/core';
import type { Timeslot } from 'app/api/models/timeline';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import type { AnyEvent } from '../any-event';
import { lineupOrder } from './lineup-order';
import { TimelineCardComponent } from './timeline-card.component';

/** The beginning of an event's line-up, for the event's page. */
@Component({
  selector: 'timeline-section',
  imports: [TimelineCardComponent, ZelkSectionComponent],
  template: `
    @if (slots().length) {
      <zelk-section
        padding
        [title]="lineUp()?.title"
        [seeAllBtn]="slots().length > 2 || event().timelines!.length > 1"
        (onSeeAll)="openTimelineEvent.emit()"
      >
        <ng-template>
          @for (slot of slots().slice(0, 3); track slot) {
            <timeline-card
              [item]="slot"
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

  protected readonly lineUp = computed(() => this.event().timelines?.at(0));
  protected readonly slots = computed(() => lineupOrder(this.lineUp()?.timeslots));
  protected readonly hasImages = computed(() =>
    this.event().timelines?.some(({ timeslots }) => timeslots?.some(({ image }) => image)),
  );
}
