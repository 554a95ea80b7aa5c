/*
 * Shows the event's title and, below it, the title of its entity or else its city. The line for
 * the place is left out if the event has neither, and a private event also gets a chip.
 */
import { Component, computed, input } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';
import type { OwnEvent } from '../own-event';

/** The event's name and place. */
@Component({
  selector: 'own-event-identity',
  imports: [SharedModule],
  template: `
    <h1>{{ event().title }}</h1>
    @if (event().entity?.title ?? (event().city | titleCase); as place) {
      <p>{{ place }}</p>
    }
    @if (event().status === 'PRIVATE') {
      <ion-chip>
        <ion-icon name="sparkles" aria-hidden="true" />
        <ion-label>{{ 'PROFILE.MY-EVENTS.exclusive' | translate }}</ion-label>
      </ion-chip>
    }
  `,
  styleUrl: '../../shared/page/page-identity.scss',
  styles: `
    p {
      font-size: var(--zelk-text-large);
    }

    ion-chip {
      margin-top: var(--zelk-space-3);
    }
  `,
})
export class OwnEventIdentity {
  readonly ownEvent = input.required<OwnEvent>();

  /**
   * Follows the input, so the texts change when the page passes a newer version of the user's
   * event.
   */
  protected readonly event = computed(() => this.ownEvent().event);
}
