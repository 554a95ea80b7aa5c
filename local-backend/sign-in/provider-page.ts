/*
 * Renders the list of accounts from which a user picks one at a simulated provider. The page keeps
 * no state: its links lead back to the same address with the original query plus a `choice`. The
 * authorize handler then checks the whole query again and redirects to the app with a code or an
 * error.
 */
import { asText } from '../html.ts';
import type { Reply } from '../http.ts';
import { nameOf, portraitOf, type Person } from './provider-people.ts';

/** Simulates a provider's sign-in page, where the user chooses an account. */
export function providerPage(provider: string, people: Person[], query: URLSearchParams): Reply {
  // `SignInWithApple` becomes `Apple`, while `Google` and `Facebook` stay as they are.
  const name = provider.replace('SignInWith', '');
  // An address that starts with `?` keeps the current path. The original parameters must be
  // repeated, since the handler needs `state`, `redirect_uri` and the code challenge again after
  // the choice. `asText` is there for the `&` between parameters.
  const link = (choice: string) => asText(`?${new URLSearchParams([...query, ['choice', choice]])}`);
  // The portrait's file name contains spaces, so it is encoded: `portrait nina fourie.jpg` becomes
  // `portrait%20nina%20fourie.jpg`.
  const choices = people.map(
    (person) => `<a href="${link(person.id)}">
  <img src="/public/people/100/${encodeURIComponent(portraitOf(person))}" alt="">
  <span><b>${nameOf(person)}</b><br>${person.email}</span>
</a>`,
  );
  // The Cancel link has to stay the last child, because `a:last-child` styles it differently from
  // the accounts. Its choice, `cancel`, is the word that the authorize handler answers with
  // `access_denied`.
  const body = `<!doctype html>
<html lang="en">
<meta name="viewport" content="width=device-width">
<title>Sign in with ${name}</title>
<style>
  :root { color-scheme: light dark; font: 16px/1.4 system-ui, sans-serif; }
  body { max-width: 22rem; margin: 15vh auto; padding: 0 1.5rem; }
  h1 { margin: 0; font-size: 1.5rem; }
  p { margin: .25rem 0 1.5rem; opacity: .7; }
  a { display: flex; gap: 1rem; align-items: center; padding: .9rem 0; color: inherit; text-decoration: none; }
  a + a { border-top: 1px solid #8884; }
  a:last-child { justify-content: center; margin-top: 1rem; border: 0; }
  img { width: 2.75rem; height: 2.75rem; border-radius: 50%; }
  span { overflow: hidden; text-overflow: ellipsis; font-size: .9rem; }
  b { font-size: 1rem; }
</style>
<h1>Sign in with ${name}</h1>
<p>Choose an account</p>
${choices.join('\n')}
<a href="${link('cancel')}">Cancel</a>
</html>`;
  return { headers: { 'content-type': 'text/html; charset=utf-8' }, body };
}
