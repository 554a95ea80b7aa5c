/** A value as it stands in a page's text or in an attribute. */
export const asText = (value: unknown) => String(value).replace(/[&<"]/g, (letter) => `&#${letter.charCodeAt(0)};`);
