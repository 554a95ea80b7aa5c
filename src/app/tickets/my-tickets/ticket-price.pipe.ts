import { Pipe, type PipeTransform } from '@angular/core';
import type { Ticket } from 'app/api/models/ticket';
import { translate } from 'app/core/language/texts';
import { AmountPipe } from 'app/shared/pipes/amount.pipe';

/** Formats the price of a ticket. The pipe is impure, because the user may change the language. */
@Pipe({ name: 'ticketPrice', pure: false })
export class TicketPricePipe implements PipeTransform {
  private readonly amount = new AmountPipe();

  transform({ price }: Ticket): string {
    return price?.price && price.price > 0
      ? this.amount.transform(price.price, price.currency)
      : translate('COMMON.free');
  }
}
