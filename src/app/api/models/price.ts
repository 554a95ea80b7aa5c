/**
 * Describes an amount with its currency; every field may be missing or null.
 */
export interface Currency {
  code?: string | null;
  name?: string | null;
  symbol?: string | null;
}

export interface Price {
  price?: number | null;
  currency?: Currency | null;
}
