/*
 * Lets a developer send ready-made pushes to a demo user from a browser page and lets a simulated
 * phone fetch them. The page is built once, when the module loads, and each button carries a
 * complete push as JSON. A click posts that JSON to `/push/send`, which files the push through the
 * store. It waits there until a phone asks for it with its token, so both sides must use the same
 * store.
 */
import { asText } from '../html.ts';
import { json, notFound, type Door, type Reply } from '../http.ts';
import type { RecordStore } from '../record-store.ts';
import { demoPushes } from '../subjects/push/demo-pushes.ts';
import { sendPush, takePushes } from '../subjects/push/sent-pushes.ts';
import { ann } from '../subjects/users/demo-accounts.ts';

/**
 * Simulates the push services of phones:
 * - `/push/next?token=` returns the new pushes for a simulated phone,
 * - `POST /push/send` sends a push to a user,
 * - `/push` is a page that sends pushes to Ann.
 */
export function openDoor(store: RecordStore): Door {
  return ({ method, path, query, body }) => {
    if (path === '/push') return page;
    if (path === '/push/next') {
      // The phone gets only these two fields. Any other field of a push stays out of the reply.
      return json(takePushes(store, query.get('token')).map(({ tapped, data }) => ({ tapped, data })));
    }
    if (path === '/push/send' && method === 'POST') {
      // `userId` picks the receiver, and the remaining fields, including `tapped`, form the push.
      // A body that isn't valid JSON throws here.
      const { userId, ...push } = JSON.parse(body.toString());
      // The page's script treats a falsy `phones` as "no phone yet", so 0 must keep meaning that
      // nobody received the push.
      return json({ phones: sendPush(store, userId, push) });
    }
    return notFound;
  };
}

const rows = Object.entries(demoPushes).map(([name, push]) => {
  // The JSON contains double quotes, which would end the attribute early, hence `asText`. The
  // browser decodes the attribute, so the script reads plain JSON from `value` and can post it
  // unchanged. Since `push` is spread last, a demo push with its own `userId` or `tapped` would
  // override the button's.
  const button = (label: string, tapped: boolean) =>
    `<button value="${asText(JSON.stringify({ userId: ann.id, tapped, ...push }))}">${label}</button>`;
  return `<li>
  <span><b>${name}</b><br>${asText(push.title)}</span>
  ${button('Arrives', false)}
  ${button('Tapped', true)}
</li>`;
});

/**
 * One click handler on the list serves the buttons of every row. It skips targets with a falsy
 * `value`, which covers the text and the `li` itself, whose `value` is 0.
 */
const page: Reply = {
  headers: { 'content-type': 'text/html; charset=utf-8' },
  body: `<!doctype html>
<html lang="en">
<meta name="viewport" content="width=device-width">
<title>Pushes to Ann</title>
<style>
  :root { color-scheme: light dark; font: 16px/1.4 system-ui, sans-serif; }
  body { max-width: 32rem; margin: 3rem auto; padding: 0 1.5rem; }
  h1 { margin: 0; font-size: 1.5rem; }
  p { margin: .25rem 0 1rem; opacity: .7; }
  ul { margin: 0; padding: 0; }
  li { display: flex; gap: .5rem; align-items: center; padding: .75rem 0; }
  li + li { border-top: 1px solid #8884; }
  span { flex: 1; font-size: .9rem; }
  b { font-size: 1rem; }
  code { white-space: nowrap; }
  button { padding: .5rem .9rem; border: 1px solid #8888; border-radius: 2rem; background: none; font: inherit; font-size: .9rem; cursor: pointer; }
  button:active { background: #8884; }
  output { position: sticky; top: 0; display: block; padding: .75rem 0; background: Canvas; font-weight: 700; }
</style>
<h1>Pushes to Ann</h1>
<p>Her phone is the app in another window, opened with <code>?device=ios&amp;user=ann</code>. A push arrives while she looks at the app, or she has tapped it in the phone’s list.</p>
<output>Nothing sent yet</output>
<ul>
${rows.join('\n')}
</ul>
<script>
  document.querySelector('ul').onclick = async ({ target }) => {
    if (!target.value) return;
    const answer = await fetch('/push/send', { method: 'POST', body: target.value });
    const { phones } = await answer.json();
    const result = phones ? 'Sent at ' + new Date().toLocaleTimeString() : 'Ann has no phone that takes pushes yet';
    document.querySelector('output').value = result;
  };
</script>
</html>`,
};
