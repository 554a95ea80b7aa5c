/*
 * Derives everything that a list entry shows from one `event` input. Pictures, ticket badge, date
 * text and place are computed signals, so they follow when the list passes an updated record. Data
 * flows out in two ways: quick actions go to the parent through `eventAction`, and an effect
 * reports the event as seen to `UsageService`.
 */
import { Component, computed, effect, inject, input, output, untracked } from '@angular/core';
import { EventType } from 'app/api/enums/app-enums';
import { dateRange, dateText } from 'app/core/utils/helpers/date-texts';
import { dayOf } from 'app/core/utils/helpers/place-clock';
import { UsageService } from 'app/core/utils/usage.service';
import { whereIsEvent } from 'app/location/directions/destination';
import { FormatAddressPipe } from 'app/location/directions/format-address.pipe';
import { DistanceToPipe } from 'app/location/distance-to.pipe';
import { CardPicturesComponent } from 'app/shared/cards/card-pictures.component';
import { eventDays, startsByDay } from 'app/shared/event-dates/event-days';
import { type When, whenIs } from 'app/shared/event-dates/when-is';
import { untilWhen } from 'app/shared/event-dates/when-texts';
import { SharedModule } from 'app/shared/shared.module';
import type { ListedEvent } from '../listed-event';
import { EventCardAction } from './event-card-action';
import { ticketBadge } from './ticket-badge';

/** The date of an event, or its first and last date. */
function daysText({ place, day, start, end }: When): string {
  // The end's day is taken in the place's time, not the device's. An event that ends on its start
  // day gets a single date.
  const isLong = !!end && dayOf(end, place) > day;
  return isLong ? `${dateRange(start, end, 'date', place)}` : dateText(start, 'dddd D MMM', place);
}

/** An event in a list of events. The card emits taps on its quick actions. The list handles all other taps. */
@Component({
  selector: 'event-card',
  imports: [SharedModule, CardPicturesComponent, DistanceToPipe, FormatAddressPipe],
  templateUrl: './event-card.component.html',
  styleUrl: './event-card.component.scss',
})
export class EventCardComponent {
  private readonly usage = inject(UsageService);

  readonly event = input.required<ListedEvent>();

  readonly eventAction = output<EventCardAction>();

  protected readonly pictures = computed(() => this.event().cardImages ?? []);
  protected readonly tickets = computed(() => ticketBadge(this.event()));
  protected readonly date = computed(() => {
    const event = this.event();
    // A repeating event has no single start and end to print, so its text comes from
    // `startsByDay`, or from `eventDays` if that gives nothing.
    if (event.type === EventType.REPEAT) return startsByDay(event) ?? eventDays(event);
    const when = whenIs(event);
    // Stays empty if `whenIs` finds no date. Otherwise the text from `untilWhen` takes precedence
    // over the plain dates.
    return when && (untilWhen(when) ?? daysText(when));
  });
  protected readonly place = computed(() => ({ location: whereIsEvent(this.event()) }));
  protected readonly Action = EventCardAction;

  constructor() {
    // Count the event as seen only once, even if its record is updated while the card is visible.
    const id = computed(() => this.event().id);
    // The effect depends on `id` alone. A computed signal notifies only if its value changes, and
    // `untracked` keeps the read of `event` from becoming a dependency. If the card gets an event
    // with another id, that one is counted too.
    effect(() => {
      id();
      untracked(() => this.usage.addEventCount(this.event(), 'seen'));
    });
  }

  protected choose(tap: Event, action: EventCardAction): void {
    // Without this, the tap would also bubble up to the list, which would handle it as a tap on
    // the card.
    tap.stopPropagation();
    this.eventAction.emit(action);
  }
}
