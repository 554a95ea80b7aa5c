import { Component, computed, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { RecordStatus } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { CalendarService } from 'app/core/utils/calendar.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { ownWhen } from 'app/events/attendance/own-when';
import { EventActionsService } from 'app/events/event/event-actions.service';
import { FormatAddressPipe } from 'app/location/directions/format-address.pipe';
import { LinkRow } from 'app/shared/lists/link-row.component';
import { stackPage } from 'app/shared/page/stack-page';
import { SharedModule } from 'app/shared/shared.module';
import { calendarKeys } from '../calendar-keys';
import { type OwnEvent, isOwnEventOver } from '../own-event';
import { EventRemoval } from './event-removal.service';
import { ownEventWhen } from './own-event-when';

/** The date and the place of the event, and links to further pages. A cancelled event can only be removed. */
@Component({
  selector: 'own-event-details',
  imports: [SharedModule, LinkRow],
  templateUrl: './own-event-details.component.html',
  styleUrls: ['../../shared/lists/link-row.scss', './own-event-details.component.scss'],
})
export class OwnEventDetails {
  protected readonly actions = inject(EventActionsService);
  private readonly calendar = inject(CalendarService);
  private readonly navigation = inject(NavController);
  protected readonly removal = inject(EventRemoval);
  /**
   * The last part of the URL of the event's public page. It is the same for both taps of a double tap, so that the page
   * opens only once.
   */
  private readonly stackPage = stackPage(inject(Router));

  readonly ownEvent = input.required<OwnEvent>();

  protected readonly isCancelled = computed(() => this.ownEvent().event.status === RecordStatus.DELETED);
  protected readonly when = computed(() => ownWhen(this.ownEvent()));
  protected readonly isOver = computed(() => isOwnEventOver(this.ownEvent()));
  protected readonly ownEventWhen = ownEventWhen;
  private isNoting = false;

  protected async addToCalendar(event: AnyEvent): Promise<void> {
    if (this.isNoting) return;
    this.isNoting = true;
    await zonesKnown();
    const { start, end } = this.when()!;
    const place = event.entity?.title ?? new FormatAddressPipe().transform(event);
    const options = { silent: true, ask: true, toast: true };
    // If the event was renamed or moved after the user added it, the new entry replaces the earlier one.
    const [, ...outdated] = calendarKeys(this.ownEvent());
    const isAdded = await this.calendar.addToCalendar(event.title ?? '', place, start, end, options);
    if (isAdded) await this.calendar.removeFromCalendar(outdated);
    this.isNoting = false;
  }

  protected goToEvent({ id, type }: AnyEvent): void {
    void this.navigation.navigateForward(['event', id, type, this.stackPage]);
  }
}
