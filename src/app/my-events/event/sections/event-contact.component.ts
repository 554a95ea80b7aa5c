/*
 * Shows a section with the contact that whomToAsk returns for the event, and no section if it
 * returns none.
 */
import { Component, computed, input } from '@angular/core';
import type { AnyEvent } from 'app/api/models/any-event';
import { OrganiserRows } from 'app/events/event/organiser-rows.component';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import { whomToAsk } from './whom-to-ask';

/** The contacts for questions about an event. */
@Component({
  selector: 'event-contact',
  imports: [SharedModule, OrganiserRows, ZelkSectionComponent],
  template: `
    @if (contact(); as contact) {
      <zelk-section [title]="'COMMON.contact' | translate">
        <ng-template><organiser-rows [event]="event()" [contact]="contact" /></ng-template>
      </zelk-section>
    }
  `,
})
export class EventContact {
  readonly event = input.required<AnyEvent>();

  /**
   * Computed, so that the template's check and the rows use the same result, which is worked out
   * again only when the event changes.
   */
  protected readonly contact = computed(() => whomToAsk(this.event()));
}
