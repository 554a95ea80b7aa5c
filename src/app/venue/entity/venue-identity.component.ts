/*
 * Derives the logo's address, the state of the day and the link to the followers' page from the
 * inputs, and keeps one piece of its own state: whether the week's opening hours are unfolded.
 */
import { Component, computed, input, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import type { Entity } from 'app/api/models/entity';
import { now } from 'app/core/clock';
import { beingMade } from 'app/hearts/heart';
import { IsOpenPipe } from 'app/shared/hours/is-open.pipe';
import { OpenHoursTodayPipe } from 'app/shared/hours/open-hours-today.pipe';
import { OpenHoursComponent } from 'app/shared/hours/open-hours.component';
import { stateOfDay } from 'app/shared/hours/opening-hours';
import { pictureAddress } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import { VenueQuickLinks } from './venue-quick-links.component';

/** A venue's logo, name and place, and whether it is open. */
@Component({
  selector: 'venue-identity',
  imports: [SharedModule, RouterLink, IsOpenPipe, OpenHoursComponent, OpenHoursTodayPipe, VenueQuickLinks],
  templateUrl: './venue-identity.component.html',
  styleUrls: ['../../shared/page/page-identity.scss', './venue-identity.component.scss'],
})
export class VenueIdentity {
  readonly venue = input.required<Entity>();
  readonly loaded = input(false);
  readonly followId = input<string | null>(null);

  /**
   * `||` also skips an empty logo, so the publisher's logo is then used.
   */
  protected readonly logoUrl = computed(() => {
    const { logo, publisher } = this.venue();
    return pictureAddress(logo || publisher?.logo, 'logo', 200);
  });
  protected readonly dayState = computed(() => stateOfDay(this.venue(), now()));
  /**
   * While `followId` holds the marker `beingMade`, there is no page to link to; an id such as '42'
   * gives `/subscriptions/42`.
   */
  protected readonly followPage = computed(() =>
    this.followId() === beingMade ? null : ['/subscriptions', this.followId()],
  );
  protected readonly showOpenHours = signal(false);
  protected readonly priceLevels = [1, 2, 3, 4];

  /**
   * Flips the flag and the week's list in one call. Toggling the list elsewhere would leave the
   * flag out of step.
   */
  protected toggleHours(week: OpenHoursComponent): void {
    this.showOpenHours.update((shown) => !shown);
    week.toggle();
  }
}
