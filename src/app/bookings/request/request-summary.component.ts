/*
 * Lists the people, time, date, wishes and venue of a request that hasn't been sent yet. It only
 * displays its inputs; sending is left to the component around it. Wishes that consist of nothing
 * but spaces are left out.
 */
import { Component, input } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { SharedModule } from 'app/shared/shared.module';
import type { BookingForm } from '../new-booking';
import { PeoplePipe } from '../people.pipe';

/** The summary of a booking request, for the user to check before it is sent. */
@Component({
  selector: 'request-summary',
  imports: [SharedModule, PeoplePipe],
  template: `
    <dl class="raised">
      <div>
        <dt class="question">{{ 'MODALS.BOOKING.howMany' | translate }}</dt>
        <dd class="answer">{{ form().people | people }}</dd>
      </div>
      <div>
        <dt class="question">{{ 'BOOKING.time' | translate }}</dt>
        <dd class="answer">{{ form().start | dateText: 'HH:mm' : venue() }}</dd>
      </div>
      <div>
        <dt class="question">{{ 'BOOKING.bookingDate' | translate }}</dt>
        <dd class="answer">{{ form().start | dateText: 'ddd, D MMM' : venue() }}</dd>
      </div>
      @if (form().notes?.trim(); as notes) {
        <div class="wide">
          <dt class="question">{{ 'BOOKING.specialRequests' | translate }}</dt>
          <dd class="notes">{{ notes }}</dd>
        </div>
      }
      <div class="wide">
        <dt class="question">{{ 'BOOKING.at' | translate }}</dt>
        <dd class="answer">{{ venue().title }}</dd>
      </div>
    </dl>
  `,
  styleUrl: './request-summary.component.scss',
})
export class RequestSummary {
  /**
   * Time and date both come from the start, not from the chosen day. A visit at 00:30 in the night
   * after Friday therefore shows Saturday's date, though its day is Friday.
   */
  readonly form = input.required<BookingForm>();
  /**
   * Gives the title, and is passed along with the start when its time and date are formatted.
   */
  readonly venue = input.required<Entity>();
}
