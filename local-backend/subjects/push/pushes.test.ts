/*
 * Tests pushes from sending to fetching, over HTTP against a running backend. The tests share one
 * backend and one user with two phones, registered before the first test. A push waits until its
 * phone fetches it, so whatever a test leaves behind can show up in a later one; each test has to
 * fetch or discard what it doesn't want to pass on.
 */
import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import { send } from '../../app-documents.ts';
import { accessToken, startForTest } from '../../test-support.ts';
import { ann } from '../users/demo-accounts.ts';

const backend = await startForTest();
const token = await accessToken(backend, 'ann');
const hello = { title: 'Hello', body: 'Ann', route: ['chat'], extra: { id: 'venue-foxglove' } };

/**
 * For "ios" this gives the token "ios-1" and the endpoint "arn:ios". The function arrived builds
 * the same token from the device's name, and the tests below write out the same endpoints, so
 * these formats must change together.
 */
const phone = (device: string) => ({ token: `${device}-1`, device, endpointArn: `arn:${device}`, parentApp: 'Zelk' });
const input = { id: ann.id, pushTokens: [phone('ios'), phone('android')] };
// Has to finish before the first test, because sendPush takes the phones from the user's stored
// pushTokens.
await send(backend, 'updateUserMutation', { input }, token);

/**
 * The details are spread last, so a test can replace a part of the greeting, such as its body, or
 * add a field such as tapped.
 */
function push(details = {}): Promise<Response> {
  const body = JSON.stringify({ userId: ann.id, ...hello, ...details });
  return fetch(`${backend.address}/push/send`, { method: 'POST', body });
}

/**
 * Fetching also removes the pushes, so a second call returns only what was sent in between.
 */
async function arrived(device: string) {
  const answer = await fetch(`${backend.address}/push/next?token=${device}-1`);
  return (await answer.json()) as { tapped: boolean; data: Record<string, unknown> }[];
}

test('each phone gets a push once, in the format of its system', async () => {
  const { title, body, route, extra } = hello;
  await push({ tapped: true });
  assert.deepEqual(await arrived('ios'), [{ tapped: true, data: { title, body, aps: { route, extra } } }]);
  assert.deepEqual(await arrived('android'), [
    { tapped: true, data: { title, body, route: JSON.stringify(route), extra: JSON.stringify(extra) } },
  ]);
  assert.deepEqual(await arrived('ios'), []);
});

test('a phone can turn its pushes off and on again', async () => {
  const turn = (enabled: boolean) =>
    send(backend, 'updatePushTokenQuery', { endpointArn: 'arn:ios', deviceToken: 'ios-1', enabled, env: 'dev' }, token);
  await turn(false);
  await push();
  // The switch applies to a single endpoint: nothing is queued for the first phone, while the
  // other still gets its push.
  assert.deepEqual([(await arrived('ios')).length, (await arrived('android')).length], [0, 1]);
  await turn(true);
  await push();
  // Expects one push, not two: the one sent while pushes were off was never stored, so it doesn't
  // arrive late.
  assert.equal((await arrived('ios')).length, 1);
});

test('a new phone joins the notifications of a loyalty card, but does not turn them on again', async () => {
  const id = `${ann.id}#publisher-night-garden`;
  // Returns the endpoints of the phones that are subscribed after the call, read from the JSON
  // text in the reply's body.
  const toggle = async (pushTokens: object[], active: boolean, updateCheck: boolean) => {
    const input = JSON.stringify({ id, userId: ann.id, pushTokens, active, updateCheck, env: 'dev' });
    const { body } = await send(backend, 'toggleLoyaltyCardSNSQuery', { input }, token);
    return JSON.parse(body).map(({ deviceEndpointArn }: { deviceEndpointArn: string }) => deviceEndpointArn);
  };
  assert.deepEqual(await toggle([phone('ios')], true, false), ['arn:ios']);
  assert.deepEqual(await toggle([phone('ios'), phone('android')], true, true), ['arn:ios', 'arn:android']);
  await toggle([phone('ios')], false, false);
  // The card was switched off just before. Although active is true here, the update check must
  // ignore it, so no phone is subscribed.
  assert.deepEqual(await toggle([phone('android')], true, true), []);
});

test('deletes a push that the phone has not fetched in time', async () => {
  await push({ body: 'old' });
  // Moves the clock on by an hour, well past the ten minutes that a push is kept. Old pushes are
  // deleted when another one is sent, hence the second push. The mocked clock has an effect only
  // if the backend runs in this process.
  mock.timers.enable({ apis: ['Date'], now: Date.now() + 3600 * 1000 });
  await push({ body: 'new' });
  mock.timers.reset();
  assert.deepEqual(
    (await arrived('ios')).map(({ data }) => data.body),
    ['new'],
  );
});

test('sends the answers of a venue as pushes that open the conversation', async () => {
  const venue = { entityId: 'venue-the-night-kitchen', publisherId: 'business-the-night-kitchen' };
  const id = `${ann.id}-${venue.entityId}`;
  const conversation = { id, userId: ann.id, owners: ['ann', 'the-night-kitchen'], ...venue };
  await send(backend, 'createConvoLinkMutation', { input: conversation }, token);
  // Discards what is already waiting, so that the comparison at the end sees only the answers to
  // the message.
  await arrived('ios');
  const message = { messageConversationId: id, author: ann.id, content: 'Pancakes?', owners: conversation.owners };
  await send(backend, 'createMessageMutation', { input: message }, token);

  const { messages } = await send(backend, 'getConversationMessagesQuery', { id, limit: 4 }, token);
  // The messages arrive newest first. Reversed, the user's own message leads and the three answers
  // follow in the order in which their pushes were sent.
  const answers = messages.items.map(({ content }: { content: string }) => content).reverse();
  assert.equal(answers.shift(), 'Pancakes?');
  assert.equal(answers.length, 3);
  const extra = { type: 'MESSAGE', id: venue.entityId, title: 'The Night Kitchen' };
  assert.deepEqual(
    (await arrived('ios')).map(({ data }) => data),
    answers.map((body: string) => ({
      title: 'The Night Kitchen',
      body,
      aps: { route: ['chat', 'convo', id], extra },
    })),
  );
});
