import type { Type } from '@angular/core';

/**
 * All modals by selector. Openers name the selector, so that no subject pulls another's code
 * into its download and no import goes round in a circle.
 */
export const modals: Record<string, () => Promise<Type<unknown>>> = {};
