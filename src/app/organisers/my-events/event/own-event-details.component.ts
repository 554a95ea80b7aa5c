/*
 * Gives the details of the user's own event and handles the two ways out of them: into the
 * calendar and to the event's page. The text for the date is computed from the ownEvent input, and
 * the calendar entry takes its times from the same input. The event itself is passed in by the
 * caller of each method.
 */
import { Component, computed, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { CalendarService } from 'app/core/utils/calendar.service';
import type { AnyEvent } from 'app/events/any-event';
import { EventActionsService } from 'app/events/event/event-actions.service';
import { stackPage } from 'app/shared/page/stack-page';
import { SharedModule } from 'app/shared/shared.module';
import { FormatAddressPipe } from 'app/venue/directions/format-address.pipe';
import type { OwnEvent } from '../own-event';
import { ownEventDate, ownEventWhen } from './own-event-date';

/** When and where, and the ways to all that can be read about the event. */
@Component({
  selector: 'own-event-details',
  imports: [SharedModule],
  templateUrl: './own-event-details.component.html',
  styleUrl: './own-event-details.component.scss',
})
export class OwnEventDetails {
  protected readonly actions = inject(EventActionsService);
  private readonly calendar = inject(CalendarService);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);

  readonly ownEvent = input.required<OwnEvent>();

  protected readonly when = computed(() => ownEventWhen(this.ownEvent()));
  private isNoting = false;

  protected async addToCalendar(event: AnyEvent): Promise<void> {
    // Adding to the calendar takes a while, and a second tap in that time would start another one.
    // The flag is set before the first await, so there is no gap between check and change.
    if (this.isNoting) return;
    this.isNoting = true;
    // The venue's name is preferred, and the formatted address is used if there is none. The pipe
    // is created by hand here, which works only while it needs no constructor arguments and
    // injects nothing.
    const place = event.entity?.title ?? new FormatAddressPipe().transform(event);
    const { start, end } = ownEventDate(this.ownEvent());
    const options = { silent: true, ask: true, toast: true };
    await this.calendar.addToCalendar(event.title ?? '', place, start, end, options);
    this.isNoting = false;
  }

  protected goToEvent({ id, type }: AnyEvent): void {
    // The segments form the path event/id/type, followed by the value that stackPage gives for the
    // router at the time of the tap.
    void this.navigation.navigateForward(['event', id, type, stackPage(this.router)]);
  }
}
