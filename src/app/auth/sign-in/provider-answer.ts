/** Whether the user has cancelled at the provider's page. */
export const isCancelled = (answer: URLSearchParams) => answer.get('error') === 'access_denied';

/** Whether the welcome page has to open for this query: it holds a provider's code or the name of a failure. */
export function isProviderAnswer(query: URLSearchParams): boolean {
  return query.has('code') || (query.has('error') && !isCancelled(query));
}

/** Takes what a provider's page has sent back out of the welcome page's address, where it would count again later. */
export function takeProviderAnswer(): URLSearchParams | null {
  const query = new URLSearchParams(location.search);
  if (!location.pathname.startsWith('/welcome') || !(query.has('code') || query.has('error'))) return null;
  history.replaceState(history.state, '', location.pathname);
  return query;
}
