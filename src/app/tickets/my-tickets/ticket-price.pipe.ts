import { Pipe, type PipeTransform } from '@angular/core';
import type { Ticket } from 'app/api/models/ticket';
import { AmountPipe } from 'app/shared/pipes/amount.pipe';

@Pipe({ name: 'ticketPrice' })
export class TicketPricePipe implements PipeTransform {
  private readonly amount = new AmountPipe();

  transform({ price }: Ticket): string {
    return price?.price && price.price > 0 ? this.amount.transform(price.price, price.currency) : 'Free';
  }
}
