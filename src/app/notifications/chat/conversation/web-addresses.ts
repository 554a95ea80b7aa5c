/**
 * Splits a text at its web addresses. Every second part is an address: `['Book at ', 'https://bar.example', '.']`.
 */
export function splitAtAddresses(text: string): string[] {
  // Punctuation at the end belongs to the sentence, not to the address.
  return text.split(/(\bhttps?:\/\/\S*[^\s.,:;!?'"’”)\]}>…])/i);
}
