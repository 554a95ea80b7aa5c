/** Cuts a text before and after each web address in it: every second part is one. */
export function splitAtAddresses(text: string): string[] {
  // What ends the sentence doesn't belong to the address.
  return text.split(/(\bhttps?:\/\/\S*[^\s.,:;!?'"’”)\]}>…])/i);
}
