/*
 * Draws one event as a large card with its picture, title, time and place, and a badge for unread
 * updates. The card changes nothing itself: a tap and a removal are passed on as outputs, and the
 * parent decides what happens. The time comes from the event's "when", so the input must be a
 * listed event that has it.
 */
import { Component, input, output } from '@angular/core';
import { niceWhen } from 'app/shared/event-dates/when-texts';
import { RemovableRow } from 'app/shared/lists/removable-row.component';
import { CountNotificationsPipe } from 'app/shared/pipes/count-notifications.pipe';
import { SharedModule } from 'app/shared/shared.module';
import { type ListedOwnEvent, newsCounter } from '../own-event';

/** The card of the user's next event, at the top of the list. */
@Component({
  selector: 'next-event-card',
  imports: [SharedModule, CountNotificationsPipe, RemovableRow],
  template: `
    @let event = userEvent().event;
    <removable-row [name]="event.title" (removed)="removed.emit()">
      <ion-item button lines="none" [detail]="false" (click)="opened.emit()">
        <div class="card">
          <img-fade
            cache
            animate
            [src]="event.images?.[0] | s3Img: event.imagePrefixType ?? 'events' : 800"
            fallback="assets/image/event-placeholder.jpg"
          />
          @if ('userEvents' | countNotifications: userEvent().id! : newsCounter(userEvent()) | async; as count) {
            <ion-badge [attr.aria-label]="'COMMON.newCount' | translate: { count }">{{ count }}</ion-badge>
          }
          <div class="text">
            <h2>{{ event.title }}</h2>
            <p>{{ niceWhen(userEvent().when) }}</p>
            @if (event.entity?.title; as place) {
              <p>{{ place }}</p>
            }
          </div>
        </div>
      </ion-item>
    </removable-row>
  `,
  styleUrl: './next-event-card.component.scss',
})
export class NextEventCard {
  readonly userEvent = input.required<ListedOwnEvent>();

  /**
   * Neither output carries a value, since the parent has bound the event and knows which one it
   * is.
   */
  readonly opened = output();
  readonly removed = output();

  /**
   * The template reaches imported functions through the class alone. The badge looks up two
   * counters, one under the user event's id and one under newsCounter, and a count of 0 shows no
   * badge.
   */
  protected readonly newsCounter = newsCounter;
  protected readonly niceWhen = niceWhen;
}
