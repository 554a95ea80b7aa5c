/** The name of the records that a root field such as "createBooking" or "deleteBooking" is about. */
const modelOf = (rootField: string) => rootField.replace(/^(create|delete)/, '');

/** How to ask for a record that may have been created already: its answer has the form of the creation's. */
export function readCreated(document: string, rootField: string, fields: string[]) {
  const [, selection] = new RegExp(`${rootField}\\([^)]*\\) {(.*)}\\s*}`, 's').exec(document)!;
  const field = `get${modelOf(rootField)}`;
  return { field, document: `query ReadCreated($id: ID!) { ${field}(id: $id) { ${fields.join(' ')} ${selection} } }` };
}

export function updateCreated(rootField: string) {
  const model = modelOf(rootField);
  const field = `update${model}`;
  return { field, document: `mutation Update($input: Update${model}Input!) { ${field}(input: $input) { id } }` };
}

/** How to find out whether a record is still there. */
export function readDeleted(rootField: string) {
  const field = `get${modelOf(rootField)}`;
  return { field, document: `query ReadDeleted($id: ID!) { ${field}(id: $id) { id } }` };
}
