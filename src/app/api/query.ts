declare const answer: unique symbol;

/** The text of a GraphQL document, typed by the data that it returns. */
export type Query<Answer> = string & { readonly [answer]?: Answer };

/**
 * Returns the name of the document's first field, such as "getTicket". The response holds the data under this name.
 */
export const rootFieldOf = (document: string) => /{\s*(\w+)/.exec(document)![1];

/** The type of the record that a GraphQL mutation creates or deletes: "Review" for `createReview`. */
const modelOf = (document: string) => rootFieldOf(document).replace(/^(create|delete)/, '');

/**
 * Builds a query that checks whether a record was created, in case the response to its creation was lost. The query
 * selects `fields`, and all fields that the mutation `creation` selects.
 */
export function readCreated(creation: string, fields: string[]): string {
  const [, selection] = new RegExp(`${rootFieldOf(creation)}\\([^)]*\\) {(.*)}\\s*}`, 's').exec(creation)!;
  return `query ReadCreated($id: ID!) { get${modelOf(creation)}(id: $id) { ${fields.join(' ')} ${selection} } }`;
}

export function updateCreated(creation: string): string {
  const model = modelOf(creation);
  return `mutation Update($input: Update${model}Input!) { update${model}(input: $input) { id } }`;
}

/** Builds a query that checks whether a record still exists after the request to delete it. */
export function readDeleted(deletion: string): string {
  return `query ReadDeleted($id: ID!) { get${modelOf(deletion)}(id: $id) { id } }`;
}
