/*
 * These tests contact a venue from its page by message, phone call or e-mail. They all go through
 * `contact`, which picks a way in the modal and leaves the page ready for the next step. The
 * message test causes failures on purpose and then compares the backend's records with what the
 * user wrote. The tests for calls and e-mails run with `device=ios` and read `phoneCalls`, the
 * page's record of plugin calls, while `phoneAnswers` sets what a plugin replies.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const ann = '0a11ce00-0000-4000-8000-000000000001';

/**
 * Waits until the modal has left the DOM, so that a second call can't find the buttons of the one
 * that is closing.
 */
async function contact(button: string, way: string): Promise<void> {
  await app.page.getByRole('button', { name: button }).tap();
  await app.page.locator('contact-modal').getByRole('button', { name: way }).tap();
  await app.page.locator('contact-modal').waitFor({ state: 'detached' });
}

test('retries a message that failed to send, and puts the next one into the same conversation', async () => {
  const { page } = app;
  // Block the URL from which guests get their credentials: a signed-in user's requests must work without it.
  await page.route('**/identity', (route) => route.abort());
  const form = page.locator('ion-modal message');
  const text = form.getByRole('textbox');
  const send = form.getByRole('button', { name: 'Send' });

  await page.goto('/place/venue-marigold-kitchen?user=ann');
  await contact('Contact', 'Message');
  await form.getByText('Hello Ann').waitFor();
  await text.fill('Is the piano\nplaying tonight?');
  // Set up right before "Send", so that it affects this message. The form closes in spite of the
  // error, and nothing below sends the text again by hand: it must reach the backend through the
  // app's own retry.
  await app.troubleNext('createMessage', { answer: 'error' });
  await send.tap();
  await page.getByText('Not sent yet.').waitFor();
  await form.waitFor({ state: 'detached' });

  // The message arrives, but its response is lost, and the user double-taps "Send".
  await contact('Contact', 'Message');
  await text.fill('We are four');
  await app.troubleNext('createMessage', { answer: 'lost' });
  await send.dblclick();
  await page.getByText('Message Sent!').waitFor();

  // The id joins the user's id and the venue's id, so both messages must end up under this one
  // key.
  const id = `${ann}-venue-marigold-kitchen`;
  // Filtering, rather than finding the first match, lets a duplicate conversation show up as a
  // second entry.
  const conversations = (await storedRecords(app.backend, 'ConvoLink')).filter(
    (conversation) => conversation.id === id,
  );
  deepEqual(
    conversations.map(({ userId, publisherId, owners }) => [userId, publisherId, owners]),
    [[ann, 'business-marigold-kitchen', ['ann', 'marigold-kitchen']]],
  );
  // Exactly two messages prove that the retry after the error, the lost response and the double
  // tap have neither dropped nor repeated a text.
  const messages = (await storedRecords(app.backend, 'Message')).filter((one) => one.messageConversationId === id);
  deepEqual(
    messages.map(({ content }) => content),
    ['Is the piano\nplaying tonight?', 'We are four'],
  );
});

test('asks a guest to sign in before a message, but not before a call or an e-mail', async () => {
  const { page } = app;
  // There is no `user` in this URL, so the page opens for a guest.
  await page.goto('/place/venue-marigold-kitchen?device=ios');
  await contact('Contact', 'Message');
  await page.locator('app-signup').getByRole('button', { name: 'Close' }).click();
  equal(await page.locator('ion-modal message').count(), 0);

  await contact('Contact', 'Call');
  await contact('Contact', 'Email');
  // Keeps names that start with `AppLauncher` or contain `EmailComposer.open`. Other plugin calls,
  // such as `EmailComposer.hasAccount`, are left out.
  const calls = await page.evaluate<{ name: string; args: unknown[] }[]>(
    `phoneCalls.filter(({ name }) => /^AppLauncher|EmailComposer.open/.test(name))`,
  );
  deepEqual(
    calls.map(({ args }) => args[0]),
    [
      { url: 'tel:+27215550158' },
      {
        to: ['hello@marigold-kitchen.example'],
        subject: 'Zelk Trovane Message - Marigold Kitchen',
        body: '',
        isHtml: false,
      },
    ],
  );
});

test('opens another mail app if Mail has no account, or offers to copy the address if there is none', async () => {
  const { page } = app;
  // Polls until the latest call to the plugin has a first argument, since an undefined result
  // counts as "not yet". It resolves to a handle, which is why callers unpack it with `jsonValue`.
  const lastOf = (plugin: string) =>
    page.waitForFunction(`phoneCalls.findLast(({ name }) => name.startsWith('${plugin}'))?.args[0]`);
  await page.goto('/place/venue-marigold-kitchen?device=ios');
  // Must follow the navigation, because loading a page discards its global variables.
  await page.evaluate(`phoneAnswers = { 'EmailComposer.hasAccount': { hasAccount: false } }`);
  await contact('Contact', 'Email');
  deepEqual(await (await lastOf('AppLauncher')).jsonValue(), {
    url: 'mailto:hello@marigold-kitchen.example?subject=Zelk%20Trovane%20Message%20-%20Marigold%20Kitchen&body=',
  });

  // Adds a key instead of replacing the object, so Mail still reports that it has no account. With
  // both answers in place, the app has no way left to open an e-mail and offers the copy button.
  await page.evaluate(`phoneAnswers['AppLauncher.openUrl'] = { completed: false }`);
  await contact('Contact', 'Email');
  await page.getByText('No email app found').waitFor();
  await page.getByRole('button', { name: 'Copy' }).click();
  deepEqual(await (await lastOf('Clipboard')).jsonValue(), { string: 'hello@marigold-kitchen.example' });
});
