import type { PlaceSortField } from 'app/api/enums/schema-enums';
import { translate } from 'app/core/language/texts';

/** An option in a section of the filter modal. */
export interface FilterOption<Value extends string = string> {
  label: string;
  value: Value;
}

/** Options with their values as labels. */
export const named = (names: string[]): FilterOption[] => names.map((name) => ({ label: name, value: name }));

/** Options with translated labels. `table` names the group of translations, such as "PRICES". */
export const translated = <Value extends string>(values: Value[], table: string): FilterOption<Value>[] =>
  values.map((value) => ({ label: translate(`FILTER.${table}.${value}`), value }));

// Diets and vibes, spelled as in the backend's records.
export const dietryOptions = ['Halal', 'Vegan', 'Gluten Free', 'Celiac', 'Vegetarian'];
export const vibes = ['All', 'Chilled', 'Fun', 'Exclusive', 'Up Market', 'Party'];

/** From the cheapest to the most expensive. */
export const prices = ['All', '1', '2', '3', '4'];

export const orders: PlaceSortField[] = ['score', 'createdAt', 'location', 'price', 'reviewRating'];
