/** Whether the user has cancelled the sign-in on the provider's page. */
export const isCancelled = (answer: URLSearchParams) => answer.get('error') === 'access_denied';

/** Whether a URL's query string is a sign-in provider's response: it contains a code, or the name of a failure. */
export const isProviderAnswer = (query: URLSearchParams) => query.has('code') || query.has('error');

/**
 * Returns the sign-in provider's response from the URL of the welcome page, or null if there is none. Removes the
 * response from the URL, so that it isn't used twice.
 */
export function takeProviderAnswer(): URLSearchParams | null {
  const query = new URLSearchParams(location.search);
  if (!location.pathname.startsWith('/welcome') || !isProviderAnswer(query)) return null;
  history.replaceState(history.state, '', location.pathname);
  return query;
}
