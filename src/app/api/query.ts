declare const answer: unique symbol;

/** The text of a document, which knows what the backend answers it with. */
export type Query<Answer> = string & { readonly [answer]?: Answer };

/** "getTicket" for a document that asks for a ticket: its answer stands under that name. */
export const rootFieldOf = (document: string) => /{\s*(\w+)/.exec(document)![1];

/** "Booking" for a document that creates or deletes a booking. */
const modelOf = (document: string) => rootFieldOf(document).replace(/^(create|delete)/, '');

/** How to ask for a record that may have been created already: its answer has the form of the creation's. */
export function readCreated(creation: string, fields: string[]): string {
  const [, selection] = new RegExp(`${rootFieldOf(creation)}\\([^)]*\\) {(.*)}\\s*}`, 's').exec(creation)!;
  return `query ReadCreated($id: ID!) { get${modelOf(creation)}(id: $id) { ${fields.join(' ')} ${selection} } }`;
}

export function updateCreated(creation: string): string {
  const model = modelOf(creation);
  return `mutation Update($input: Update${model}Input!) { update${model}(input: $input) { id } }`;
}

/** How to find out whether a record is still there. */
export function readDeleted(deletion: string): string {
  return `query ReadDeleted($id: ID!) { get${modelOf(deletion)}(id: $id) { id } }`;
}
