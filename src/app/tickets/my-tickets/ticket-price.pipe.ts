import { Pipe, type PipeTransform } from '@angular/core';
import type { Ticket } from 'app/api/models/ticket';
import { translate } from 'app/core/language/texts';
import { AmountPipe } from 'app/shared/pipes/amount.pipe';

/** Impure, since the user's language may change. */
@Pipe({ name: 'ticketPrice', pure: false })
export class TicketPricePipe implements PipeTransform {
  private readonly amount = new AmountPipe();

  transform({ price }: Ticket): string {
    return price?.price && price.price > 0
      ? this.amount.transform(price.price, price.currency)
      : translate('COMMON.free');
  }
}
