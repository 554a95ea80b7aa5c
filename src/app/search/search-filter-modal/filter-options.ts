import type { PlaceSortField } from 'app/api/enums/schema-enums';
import { translate } from 'app/core/language/texts';

/** One of the choices of a section. */
export interface FilterOption<Value extends string = string> {
  label: string;
  value: Value;
}

/** Options that are called what they stand for. */
export const named = (names: string[]): FilterOption[] => names.map((name) => ({ label: name, value: name }));

/** Options that the user reads in their own language: the texts are in a table of the filters. */
export const translated = <Value extends string>(values: Value[], table: string): FilterOption<Value>[] =>
  values.map((value) => ({ label: translate(`FILTER.${table}.${value}`), value }));

// Diets and vibes as the records of venues name them.
export const dietryOptions = ['Halal', 'Vegan', 'Gluten Free', 'Celiac', 'Vegetarian'];
export const vibes = ['All', 'Chilled', 'Fun', 'Exclusive', 'Up Market', 'Party'];

/** From the cheapest to the dearest. */
export const prices = ['All', '1', '2', '3', '4'];

export const orders: PlaceSortField[] = ['score', 'createdAt', 'location', 'price', 'reviewRating'];
