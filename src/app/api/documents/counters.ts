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

/** Adds to the number of times that users opened a news post from its push notification. */
export const updateCounterQuery: Query<string> = `
  query UpdateCounter($id: String, $increment: Int, $env: String) {
    updateCounter(id: $id, increment: $increment, env: $env)
  }
`;
