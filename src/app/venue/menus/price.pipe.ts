/*
 * Formats a price for templates, with the symbol and a space before the number.
 */
import { formatCurrency, formatNumber } from '@angular/common';
import { Pipe, type PipeTransform } from '@angular/core';
import type { Currency } from 'app/api/models/price';

const locale = 'en';
/**
 * At least one digit before the point and exactly two after it: 8.5 becomes 8.50.
 */
const digits = '1.2-2';

/** "£ 1,250.00", or only the number if the currency is unknown: `item.price | price: currency()`. */
@Pipe({ name: 'price' })
export class PricePipe implements PipeTransform {
  transform(amount: number | null | undefined, currency?: Currency | null): string {
    // Tests the type, not truthiness, so that 0 is still written as 0.00.
    if (typeof amount !== 'number') return '';
    const symbol = currency?.symbol;
    return symbol
      ? formatCurrency(amount, locale, `${symbol} `, undefined, digits)
      : formatNumber(amount, locale, digits);
  }
}
