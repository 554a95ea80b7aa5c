import type { Query } from '../query';

export const incrementCountQuery: Query<string> = `
  query IncrementCount($input: CountInput) {
    incrementCount(input: $input)
  }
`;

export const addViewCountQuery: Query<string> = `
  query AddViewCount($input: AWSJSON) {
    addViewCount(input: $input)
  }
`;

/** Counts that a piece of news was opened from its push. */
export const updateCounterQuery: Query<string> = `
  query UpdateCounter($id: String, $increment: Int, $env: String) {
    updateCounter(id: $id, increment: $increment, env: $env)
  }
`;
