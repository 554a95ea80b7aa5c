/*
 * Writes an amount with thousands separators and exactly two decimals, after the currency's symbol
 * if it has one.
 */
import { formatCurrency, formatNumber } from '@angular/common';
import type { Currency } from 'app/api/models/price';

const locale = 'en';

/** "£ 1,250.00"; the number alone where the currency isn't known. */
export function formatPrice(amount: number, currency?: Currency | null): string {
  // A currency with a missing or empty symbol counts as unknown.
  const symbol = currency?.symbol;
  return symbol
    ? formatCurrency(amount, locale, `${symbol} `, undefined, '1.2-2')
    : formatNumber(amount, locale, '1.2-2');
}
