import { Component, computed, inject, input } from '@angular/core';
import { now } from 'app/core/clock';
import { pictureAddress } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import type { AnyEvent } from '../any-event';
import { eventDate } from '../dates/event-date';
import { EventActionsService } from './event-actions.service';
import { eventLogo } from './event-logo';
import { EventQuickLinks } from './event-quick-links.component';
import { eventWhen } from './event-when';
import { hasEnded } from './lead-action';

/** What an event is, when and where. */
@Component({
  selector: 'event-identity',
  imports: [SharedModule, EventQuickLinks],
  template: `
    @let event = this.event();
    @if (logoUrl(); as logo) {
      <button class="logo" type="button" aria-label="Who presents it" (click)="actions.goToParent(event)">
        <img-fade skipIO [src]="logo" fallback="assets/logo/icon.jpg" />
      </button>
      @if (event.entity) {
        <p class="presents muted">Presents</p>
      }
    }
    <h1>{{ event.title }}</h1>
    <p>{{ when() }}</p>
    <p class="where">
      <strong>{{ event.entity?.title ?? event.city | titleCase }}</strong>
      @if (!event.address) {
        <span class="muted">(Secret Location)</span>
      }
    </p>
    @if (state(); as text) {
      <ion-chip class="state" [color]="isGoing() ? 'success' : undefined">
        <ion-icon [name]="isGoing() ? 'checkmark-circle' : 'time-outline'" aria-hidden="true" />
        <ion-label>{{ text }}</ion-label>
      </ion-chip>
    }
    <event-quick-links [event]="event" />
    @if (event.categories?.length) {
      <ul class="categories muted">
        @if (event.isOnlineEvent) {
          <li>Online Event</li>
        }
        @for (category of event.categories; track $index) {
          <li>
            <button type="button" (click)="actions.goToCategory(category)">{{ category }}</button>
          </li>
        }
      </ul>
    }
  `,
  styleUrls: ['../../shared/page/page-identity.scss', './event-identity.component.scss'],
})
export class EventIdentity {
  protected readonly actions = inject(EventActionsService);

  readonly event = input.required<AnyEvent>();
  readonly isGoing = input(false);

  protected readonly logoUrl = computed(() => pictureAddress(eventLogo(this.event()), 'logo', 200));
  protected readonly when = computed(() => eventWhen(this.event()));
  protected readonly state = computed(() => {
    now(); // an event may end while its page is open
    if (hasEnded(this.event())) return 'This event has ended';
    if (this.isGoing()) return "You're going";
    return eventDate(this.event()) ? null : 'No dates at the moment';
  });
}
