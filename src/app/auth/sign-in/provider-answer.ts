/** Whether the user has cancelled at the provider's page. */
export const isCancelled = (answer: URLSearchParams) => answer.get('error') === 'access_denied';

/** Whether this query is a provider's response, with a code or the name of a failure. */
export const isProviderAnswer = (query: URLSearchParams) => query.has('code') || query.has('error');

/**
 * Returns the provider's response in the welcome page's address, or null. Removes it there, so that it isn't used
 * twice.
 */
export function takeProviderAnswer(): URLSearchParams | null {
  const query = new URLSearchParams(location.search);
  if (!location.pathname.startsWith('/welcome') || !isProviderAnswer(query)) return null;
  history.replaceState(history.state, '', location.pathname);
  return query;
}
