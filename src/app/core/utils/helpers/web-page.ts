/** A name with a dot in it and an ending of letters, and whatever may follow. */
const withoutScheme = /^[^\s/?#@:\\]+\.(?:\p{L}{2,}|xn--[\w-]+)(?::\d+)?(?:[/?#].*)?$/iu;

/** The page that an address from outside leads to, also one without its scheme; null for any other text. */
export function webPage(address: string): URL | null {
  const text = address.trim();
  const url = withoutScheme.test(text) ? `http://${text}` : text;
  return /^https?:\/\/.+$/i.test(url) ? parsedUrl(url) : null;
}

/** iPhones have `URL.canParse` only since iOS 17. */
export function parsedUrl(address: string): URL | null {
  try {
    return new URL(address);
  } catch {
    return null;
  }
}
