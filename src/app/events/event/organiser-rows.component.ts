import { Component, computed, inject, input } from '@angular/core';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Entity } from 'app/api/models/entity';
import type { Publisher } from 'app/api/models/publisher';
import { LinkRow } from 'app/shared/lists/link-row.component';
import { SharedModule } from 'app/shared/shared.module';
import { promoterOf } from '../promoter-of';
import { EventActionsService } from './event-actions.service';

/** Links to an event's promoter and contact, for users who go to the event. */
@Component({
  selector: 'organiser-rows',
  imports: [SharedModule, LinkRow],
  template: `
    @if (promoter(); as promoter) {
      <link-row
        icon="person-outline"
        [label]="'EVENTS.organiserPage' | translate: { name: promoter.businessName }"
        [text]="'EVENTS.aboutOrganisers' | translate"
        (click)="actions.goToPromoter(promoter)"
      />
    }
    @if (contact(); as contact) {
      <link-row
        icon="call-outline"
        [label]="'COMMON.contact' | translate"
        [text]="'EVENTS.contactOrganisers' | translate"
        (click)="actions.openContactModal(contact)"
      />
    }
  `,
})
export class OrganiserRows {
  protected readonly actions = inject(EventActionsService);

  readonly event = input.required<AnyEvent>();
  /** The event, venue or business whose contact details a tap shows. Null hides the row. */
  readonly contact = input.required<AnyEvent | Entity | Publisher | null>();

  protected readonly promoter = computed(() => promoterOf(this.event()));
}
