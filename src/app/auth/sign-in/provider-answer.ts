/** The user has changed their mind at the provider's page. */
const cancelled = 'access_denied';

/** Whether a provider's page has sent this query: a code or the name of a failure. Whoever has cancelled needs no answer. */
export function isProviderAnswer(query: URLSearchParams): boolean {
  return query.has('code') || (query.has('error') && query.get('error') !== cancelled);
}

/** Takes what a provider's page has sent back out of the welcome page's address, where it would count again later. */
export function takeProviderAnswer(): URLSearchParams | null {
  const query = new URLSearchParams(location.search);
  if (!location.pathname.startsWith('/welcome') || !(query.has('code') || query.has('error'))) return null;
  history.replaceState(history.state, '', location.pathname);
  return isProviderAnswer(query) ? query : null;
}
