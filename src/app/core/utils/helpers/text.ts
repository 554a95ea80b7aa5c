import { environment } from 'environments/environment';

/** A slug: small letters and digits, joined by single hyphens. */
export function urlFriendly(text: string): string {
  return text
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');
}

/** Begins each word with a capital letter; a letter after an apostrophe or a soft hyphen stays small. */
export function titleCase(text: string): string {
  return text.replace(
    /[\p{L}\p{N}][\p{L}\p{N}'’\u00ad]*/gu,
    (word) => word[0].toUpperCase() + word.slice(1).toLowerCase(),
  );
}

/** Simplifies a name for comparison: "Café Joe’s" and "cafe joe's" become the same. */
export function plainLetters(text: string): string {
  return text.toLowerCase().normalize('NFD').replace(/\p{M}/gu, '').replaceAll('’', "'");
}

/** Replaces every occurrence of `search`. Both `search` and `replacement` are plain text, not patterns. */
export function replaceAll(text: string, search: string, replacement: string, ignoreCase = false): string {
  const literal = search.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
  return text.replace(new RegExp(literal, ignoreCase ? 'gi' : 'g'), () => replacement);
}

/** Whether a text is a URL, rather than the name of a stored file. Null for an empty text. */
export function validURL(text: string | null | undefined): boolean | null {
  return text ? text.includes('http') || text.includes('www') : null;
}

/** Joins the codes of a text's first six characters to a number, with three digits each: "abc" becomes 97098099. */
export function encode(text: string): number {
  const digits = Array.from({ length: Math.min(text.length, 6) }, (_, i) =>
    String(text.charCodeAt(i)).padStart(3, '0').slice(-3),
  );
  return Number(digits.join(''));
}

export function decode(digits: string): string {
  return digits.replace(/\d{3}/g, (code) => String.fromCharCode(Number(code)));
}

/** Replaces `<br>` and the closing tags of paragraphs and other blocks by spaces. Other HTML tags stay. */
export function htmlToText(html: string): string {
  return html.replace(/[\n\t]/g, '').replace(/<\/(td|table|tr|p|div|h)>|<br\s*\/?\s*>/gi, ' ');
}

export function createGoogleImageUrl(photoReference: string, maxWidth = 600): string {
  const query = new URLSearchParams({
    maxwidth: String(maxWidth),
    photoreference: photoReference,
    key: environment.google.apiKey,
  });
  return `https://maps.googleapis.com/maps/api/place/photo?${query}`;
}
