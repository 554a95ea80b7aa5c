import { Pipe, type PipeTransform } from '@angular/core';
import type { Currency } from 'app/api/models/price';
import { formatPrice } from './format-price';

/** `item.price | price: currency()`; nothing for an item without a price. */
@Pipe({ name: 'price' })
export class PricePipe implements PipeTransform {
  transform(amount: number | null | undefined, currency: Currency | null | undefined): string {
    return typeof amount === 'number' ? formatPrice(amount, currency) : '';
  }
}
