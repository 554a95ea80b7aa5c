/*
 * Shows the head of an event's page in two stages. At first `event` may be an incomplete record,
 * from which the logo, title, time and place are drawn as far as they are known. Once `loaded` is
 * true, the state chip, quick links and categories appear and the logo can be tapped. Three
 * computed signals turn the inputs into the logo's address, the time text and the state, and taps
 * go to `EventActionsService`.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { AnyEvent } from 'app/api/models/any-event';
import type { When } from 'app/shared/event-dates/when-is';
import { pictureAddress } from 'app/shared/media/media-address';
import { holdPlaceOf } from 'app/shared/page/hold-place';
import { SharedModule } from 'app/shared/shared.module';
import { EventActionsService } from './event-actions.service';
import { eventLogo } from './event-logo';
import { EventQuickLinks } from './event-quick-links.component';
import { eventState } from './event-state';
import { eventWhen } from './event-when';

/** An event's logo, name, time and place. */
@Component({
  selector: 'event-identity',
  imports: [SharedModule, EventQuickLinks],
  template: `
    @let event = this.event();
    @if (logoUrl(); as logo) {
      <button
        class="logo"
        type="button"
        [attr.aria-label]="'EVENTS.presenter' | translate"
        [disabled]="!loaded()"
        (click)="actions.goToParent(event)"
      >
        <img-fade skipIO [src]="logo" fallback="assets/logo/icon.jpg" />
      </button>
      @if (event.entity) {
        <p class="presents muted">{{ 'EVENTS.presents' | translate }}</p>
      }
    } @else if (!loaded() && !event.entity) {
      <!-- A placeholder: the promoter's logo arrives with the complete record. -->
      <span class="logo shimmer"></span>
    }
    <h1>{{ event.title }}</h1>
    <p>{{ when() }}</p>
    <p class="where">
      <strong>{{ event.entity?.title ?? (event.city | titleCase) }}</strong>
      @if (loaded() && !event.address) {
        &ngsp;<span class="muted">{{ 'EVENTS.secretLocation' | translate }}</span>
      }
    </p>
    @if (loaded()) {
      @if (state(); as state) {
        <ion-chip class="state" [color]="state.color">
          <ion-icon [name]="state.icon" aria-hidden="true" />
          <ion-label>{{ state.text }}</ion-label>
        </ion-chip>
      }
      <event-quick-links [event]="event" [linkedDate]="linkedDate()" />
      @if (event.categories?.length || event.isOnlineEvent) {
        <ul class="categories muted">
          @if (event.isOnlineEvent) {
            <li>{{ 'EVENTS.online' | translate }}</li>
          }
          @for (category of event.categories; track $index) {
            <li>
              <button type="button" (click)="actions.goToCategory(category)">{{ category }}</button>
            </li>
          }
        </ul>
      }
    }
  `,
  styleUrls: ['../../shared/page/page-identity.scss', './event-identity.component.scss'],
})
export class EventIdentity {
  protected readonly actions = inject(EventActionsService);

  readonly event = input.required<AnyEvent>();
  /**
   * While this is false, a missing address may simply not have arrived yet, so the template
   * doesn't call the location secret. The logo stays disabled too, since its target depends on the
   * owner's data in the record.
   */
  readonly loaded = input(false);
  readonly isGoing = input(false);
  readonly linkedDate = input<When | null>(null);

  /**
   * If there is no address, the template shows a shimmering placeholder, but only until the record
   * is loaded and only for an event without an entity.
   */
  protected readonly logoUrl = computed(() => pictureAddress(eventLogo(this.event()), 'logo', 200));
  protected readonly when = computed(() => eventWhen(this.event()));
  /**
   * Recomputed if the event, the user's attendance or the linked date changes. The chip is left
   * out if there is no state.
   */
  protected readonly state = computed(() => eventState(this.event(), this.isGoing(), this.linkedDate()));

  constructor() {
    // Passes the signal itself, not its value. The state depends on the required `event` input,
    // which can't be read yet while the constructor runs.
    holdPlaceOf(this.state);
  }
}
