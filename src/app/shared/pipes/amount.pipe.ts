import { formatCurrency } from '@angular/common';
import { Pipe, type PipeTransform } from '@angular/core';
import type { Currency } from 'app/api/models/price';

/** Formats a ticket price: "R1,250.50". Without a currency, it is in pounds. */
@Pipe({ name: 'amount' })
export class AmountPipe implements PipeTransform {
  transform(amount: number, currency?: Currency | null): string {
    return formatCurrency(amount, 'en', currency?.symbol || '£', undefined, '1.2-2');
  }
}
