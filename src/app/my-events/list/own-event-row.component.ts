/*
 * Draws one event as a row with a small picture, title and time, and a badge for unread updates.
 * Like the card of the next event, it leaves the work to its parent: taps and removals go out
 * through outputs without a value. If the event no longer takes place as planned, the time appears
 * in the warning colour.
 */
import { Component, input, output } from '@angular/core';
import { niceWhen } from 'app/shared/event-dates/when-texts';
import { RemovableRow } from 'app/shared/lists/removable-row.component';
import { CountNotificationsPipe } from 'app/shared/pipes/count-notifications.pipe';
import { SharedModule } from 'app/shared/shared.module';
import { type ListedOwnEvent, newsCounter } from '../own-event';

/** An event that the user goes to, with the number of unread updates about it. */
@Component({
  selector: 'own-event-row',
  imports: [SharedModule, CountNotificationsPipe, RemovableRow],
  template: `
    @let event = userEvent().event;
    <removable-row [name]="event.title" (removed)="removed.emit()">
      <ion-item button lines="none" detail (click)="opened.emit()">
        <img-fade
          slot="start"
          cache
          animate
          [src]="event.images?.[0] | s3Img: event.imagePrefixType ?? 'events' : 100"
          fallback="assets/logo/icon.png"
        />
        <ion-label class="ion-text-wrap">
          <h2>{{ event.title }}</h2>
          <p [class.changed]="userEvent().when.hasChanged">{{ niceWhen(userEvent().when) }}</p>
        </ion-label>
        @if ('userEvents' | countNotifications: userEvent().id! : newsCounter(userEvent()) | async; as count) {
          <ion-badge slot="end" color="primary" [attr.aria-label]="'COMMON.newCount' | translate: { count }">{{
            count
          }}</ion-badge>
        }
      </ion-item>
    </removable-row>
  `,
  styleUrl: '../../shared/lists/row.scss',
  styles: `
    :host {
      display: block;
    }

    ion-label p.changed {
      color: var(--zelk-warning-text);
    }
  `,
})
export class OwnEventRow {
  /**
   * Needs a listed event, because the template reads "when" both for the time's text and for its
   * colour.
   */
  readonly userEvent = input.required<ListedOwnEvent>();

  readonly opened = output();
  readonly removed = output();

  /**
   * Gives the template the id of the event's second counter. The badge counts under this id and
   * the user event's own id, the same two ids whose counters ShownEvent clears.
   */
  protected readonly newsCounter = newsCounter;
  protected readonly niceWhen = niceWhen;
}
