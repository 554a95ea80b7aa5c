/** Whether the user has cancelled at the provider's page. */
export const isCancelled = (answer: URLSearchParams) => answer.get('error') === 'access_denied';

/** Whether a provider's page has sent this query: a code or the name of a failure. */
export const isProviderAnswer = (query: URLSearchParams) => query.has('code') || query.has('error');

/** Takes what a provider's page has sent back out of the welcome page's address, where it would count again later. */
export function takeProviderAnswer(): URLSearchParams | null {
  const query = new URLSearchParams(location.search);
  if (!location.pathname.startsWith('/welcome') || !isProviderAnswer(query)) return null;
  history.replaceState(history.state, '', location.pathname);
  return query;
}
