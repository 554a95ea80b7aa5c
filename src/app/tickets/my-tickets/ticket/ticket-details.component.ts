import { Component, computed, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { EventType, ItemType } from 'app/api/enums/app-enums';
import type { Ticket } from 'app/api/models/ticket';
import type { AnyEvent } from 'app/events/any-event';
import { EventActionsService } from 'app/events/event/event-actions.service';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { stackPage } from 'app/shared/page/stack-page';
import { SharedModule } from 'app/shared/shared.module';
import { whereIs } from 'app/venue/directions/destination';
import { DirectionsService } from 'app/venue/directions/directions.service';
import { FormatAddressPipe } from 'app/venue/directions/format-address.pipe';
import { TaxiService } from 'app/venue/directions/taxi.service';
import { contactFor, eventOf } from '../ticket-event';

/** Everything below the code of a ticket: what was chosen, the way there, whom to ask. */
@Component({
  selector: 'ticket-details',
  imports: [SharedModule, FormatAddressPipe, ZelkSectionComponent],
  templateUrl: './ticket-details.component.html',
  styleUrl: './ticket-details.component.scss',
})
export class TicketDetails {
  protected readonly actions = inject(EventActionsService);
  protected readonly directions = inject(DirectionsService);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);
  protected readonly taxis = inject(TaxiService);

  readonly ticket = input.required<Ticket>();

  protected readonly event = computed(() => eventOf(this.ticket()));
  protected readonly isRepeat = computed(() => this.ticket().eventType === EventType.REPEAT);
  protected readonly promoter = computed(() => {
    const { ownerType, publisher } = this.event() ?? {};
    return ownerType === ItemType.PROMOTER ? publisher : null;
  });
  protected readonly contact = computed(() => {
    const event = this.event();
    return event && !this.isRepeat() ? contactFor(event) : null;
  });
  protected readonly whereIs = whereIs;

  protected goToEvent({ id, type }: AnyEvent): void {
    void this.navigation.navigateForward(['event', id, type ?? this.ticket().eventType, stackPage(this.router)]);
  }
}
