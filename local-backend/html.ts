/** Escapes a value for the text or an attribute of an HTML page. */
export const asText = (value: unknown) => String(value).replace(/[&<"]/g, (letter) => `&#${letter.charCodeAt(0)};`);
