import type { PlaceSortField } from 'app/api/enums/schema-enums';

/** One of the choices of a section. */
export interface FilterOption<Value extends string = string> {
  label: string;
  value: Value;
}

/** Options that are called what they stand for. */
export const named = (names: string[]): FilterOption[] => names.map((name) => ({ label: name, value: name }));

// Diets and vibes as the records of venues name them.
export const dietryOptions = ['Halal', 'Vegan', 'Gluten Free', 'Celiac', 'Vegetarian'];
export const vibes = ['All', 'Chilled', 'Fun', 'Exclusive', 'Up Market', 'Party'];

export const prices: FilterOption[] = [
  { label: 'All Price Ranges', value: 'All' },
  { label: 'Cheap as chips ($)', value: '1' },
  { label: 'Happily affordable ($$)', value: '2' },
  { label: 'Splash the cash ($$$)', value: '3' },
  { label: 'Go wild ($$$$)', value: '4' },
];

export const orders: FilterOption<PlaceSortField>[] = [
  { label: 'Popular', value: 'score' },
  { label: 'Recently Added', value: 'createdAt' },
  { label: 'Closest To Me', value: 'location' },
  { label: 'Price', value: 'price' },
  { label: 'Review Score', value: 'reviewRating' },
];
