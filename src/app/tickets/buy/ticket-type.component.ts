/*
 * Derives from one ticket type what its row shows: the name, whether it is on sale, how many
 * tickets are left and whether more information can be opened. The row keeps only the open state
 * of the information modal. Changes of quantity, names and options leave through outputs, and the
 * chosen values come in with `type`.
 */
import { Component, computed, input, output, signal } from '@angular/core';
import { RecordStatus } from 'app/api/enums/app-enums';
import type { Currency } from 'app/api/models/price';
import { translate } from 'app/core/language/texts';
import { AmountPipe } from 'app/shared/pipes/amount.pipe';
import { SharedModule } from 'app/shared/shared.module';
import type { TicketTypeWithChoice } from '../ticket-choice';
import { TicketAttendees } from './ticket-attendees.component';
import { TicketInfo } from './ticket-info.component';
import { ticketsLeft } from './tickets-left';

/** Shows one ticket type, how many tickets are chosen, and their attendees. */
@Component({
  selector: 'ticket-type',
  imports: [SharedModule, AmountPipe, TicketAttendees, TicketInfo],
  templateUrl: './ticket-type.component.html',
  styleUrls: ['../../shared/buttons/steps.scss', './ticket-type.component.scss'],
})
export class TicketTypeComponent {
  readonly type = input.required<TicketTypeWithChoice>();
  readonly currency = input<Currency | null>();

  /**
   * Carries no value: the parent has to know which type the row belongs to.
   */
  readonly incrementQuantity = output();
  readonly decrementQuantity = output();
  /** Emits the names of all attendees when one changes. */
  readonly renameAttendees = output<string[]>();
  /** Emits the index of the attendee whose options the buyer wants to choose. */
  readonly openAdditionalOptions = output<number>();

  /**
   * `||` instead of `??`, so that an empty title also gets the general name.
   */
  protected readonly name = computed(() => this.type().title || translate('TICKETS.generalAdmission'));
  protected readonly isOnSale = computed(() => !this.type().isSoldOut && this.type().status !== RecordStatus.INACTIVE);
  /**
   * Null for a type that isn't on sale, even if tickets remain: an inactive type with 12 left
   * shows no number.
   */
  protected readonly left = computed(() => (this.isOnSale() ? ticketsLeft(this.type()) : null));
  protected readonly hasInfo = computed(() => !!this.type().images?.length || !!this.type().description);
  /**
   * A sold-out type doesn't open its information, even if it has a picture or a description.
   */
  protected readonly canOpenInfo = computed(() => this.hasInfo() && !this.type().isSoldOut);
  protected readonly isInfoOpen = signal(false);
}
