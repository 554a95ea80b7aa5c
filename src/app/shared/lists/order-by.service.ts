import { Injectable, inject } from '@angular/core';
import { PropertyPathResolver } from './property-path-resolver';

/** Sorts lists by a property, in descending order. A second call for the same property reverses the order. */
@Injectable({ providedIn: 'root' })
export class OrderByService {
  private readonly paths = inject(PropertyPathResolver);
  private property?: string;
  private direction = 1;

  /** Sorts the array in place. */
  sort<T>(array: T[], property: string): T[] {
    this.direction = property === this.property ? -this.direction : 1;
    this.property = property;
    const valueOf = (element: T) => comparable(this.paths.resolve(property, element));
    return array.sort((a, b) => compare(valueOf(b), valueOf(a)) * this.direction);
  }
}

type Comparable = string | number;

const comparable = (value: unknown) => (typeof value === 'string' ? value.trim().toUpperCase() : value) as Comparable;

/** Compares two values. A missing one is smaller than any other. */
function compare(a: Comparable | null | undefined, b: Comparable | null | undefined): number {
  if (a == null || b == null) return Number(a != null) - Number(b != null);
  return Number(a > b) - Number(a < b);
}
