/** Matches an address without a scheme, such as "example.com/menu": the host has a dot and ends with letters. */
const withoutScheme = /^[^\s/?#@:\\]+\.(?:\p{L}{2,}|xn--[\w-]+)(?::\d+)?(?:[/?#].*)?$/iu;

/** Parses the address of a web page, with or without its scheme. Returns null for any other text. */
export function webPage(address: string): URL | null {
  const text = address.trim();
  const url = withoutScheme.test(text) ? `http://${text}` : text;
  return /^https?:\/\/.+$/i.test(url) ? parsedUrl(url) : null;
}

/** Parses an address; null if it is invalid. `URL.canParse` exists only since iOS 17. */
export function parsedUrl(address: string): URL | null {
  try {
    return new URL(address);
  } catch {
    return null;
  }
}
