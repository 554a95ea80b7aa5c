/*
 * Tests the local backend from outside, over HTTP: GraphQL, pictures, uploads, videos, websites,
 * short links and the test switches. All tests but the last share one running backend and its
 * data, so a test must clean up or use up what it sets: a planned failure left behind would hit a
 * later request. The last test starts two backends of its own, one after the other, on the same
 * database file.
 */
import assert from 'node:assert/strict';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test } from 'node:test';
import { startBackend } from './backend.ts';
import { accessToken, ask, signingClient, startForTest } from './test-support.ts';

const backend = await startForTest();
const cityTitles = '{ listCitys(limit: 100) { items { title } } }';

function post(path: string, body = {}): Promise<Response> {
  return fetch(backend.address + path, { method: 'POST', body: JSON.stringify(body) });
}

test('lets guests and users read data, and refuses invalid signatures and tokens', async () => {
  const token = await accessToken(backend, 'ann');
  for (const answer of [await ask(backend, cityTitles), await ask(backend, cityTitles, {}, token)]) {
    assert.equal(answer.data.listCitys.items[0].title, 'Cape Town');
  }

  const guest = await signingClient(backend, 'appsync');
  // The signature covers the body. `changed` keeps the signed headers but asks something else, so
  // the two no longer match.
  const signed = await guest.sign(`${backend.address}/graphql`, {
    method: 'POST',
    body: '{"query":"{ getCity(id: 1) { id } }"}',
  });
  const changed = new Request(signed, { body: JSON.stringify({ query: cityTitles }), method: 'POST' });
  // Ann's token with its last three characters replaced: all the rest of it is still genuine.
  const invented = new Request(signed, {
    headers: { authorization: token.slice(0, -3) + 'abc' },
    body: '{}',
    method: 'POST',
  });
  for (const request of [changed, invented]) {
    const response = await fetch(request);
    const { errors } = (await response.json()) as { errors: { message: string }[] };
    // A refusal comes with status 200, so a caller has to look into `errors` to notice it.
    assert.equal(response.status, 200);
    assert.match(errors[0].message, /not authorized/);
  }
  assert.ok((await ask(backend, 'mutation { createUser(input: { id: "x" }) { id } }')).errors, 'guests write nothing');
  assert.ok(
    (await ask(backend, '{ listUserBookings(userId: "x") { items { id } } }')).errors,
    'nor read what is private',
  );
});

test('serves demo pictures in any size, and lets only the user who uploaded a file replace or delete it', async () => {
  const get = (path: string) => fetch(`${backend.address}/public/${path}`);
  // The folder `100` asks for a width of 100, and `+` stands for a space. The picture is an SVG in
  // spite of the name's ending.
  const small = await get('cities/100/mountain+cape+town.jpg');
  assert.equal(small.headers.get('content-type'), 'image/svg+xml');
  assert.match(await small.text(), /^<svg [^>]*width="100"/);
  assert.equal((await get('cities/mountain%20cape%20town.jpg')).status, 200);
  assert.equal((await get('cities/400/nothing.jpg')).status, 404);

  const file = `${backend.address}/uploads/public/zelk-lists/1-list.png`;
  const photo = { method: 'PUT', body: 'photo', headers: { 'content-type': 'image/png' } };
  // Without a username, the client signs as a guest.
  const [guest, ann, mila] = await Promise.all(
    [undefined, 'ann', 'mila'].map((username) => signingClient(backend, 's3', username)),
  );
  // Three steps of access: a bare `fetch` has no signature, the guest has one but is no user, and
  // Ann is a user.
  assert.equal((await fetch(file, photo)).status, 403, 'an upload is signed');
  assert.equal((await guest.fetch(file, photo)).status, 403, 'by a user');
  assert.equal((await ann.fetch(file, photo)).status, 200);
  // This has to follow Ann's upload, since only then does the file have an owner to protect it
  // from Mila.
  for (const method of ['PUT', 'DELETE']) assert.equal((await mila.fetch(file, { method })).status, 403, method);
  // An uploaded file comes back byte for byte, even when a size such as 400 is in the path.
  const stored = await get('zelk-lists/400/1-list.png');
  assert.deepEqual([stored.headers.get('content-type'), await stored.text()], ['image/png', 'photo']);
  await ann.fetch(file, { method: 'DELETE' });
  assert.equal((await get('zelk-lists/1-list.png')).status, 404);
});

test('serves parts of videos, and menus as PDF files', async () => {
  // Within this test, this `ask` hides the imported one.
  const ask = (path: string, range = '') => fetch(`${backend.address}/public/${path}`, { headers: { range } });
  const part = await ask('evening.mp4', 'bytes=100-');
  const whole = Buffer.from(await (await ask('evening.mp4')).arrayBuffer());
  assert.equal(part.status, 206);
  // The end of a range is included. A file of 5000 bytes would give `bytes 100-4999/5000`, which
  // is 4900 bytes.
  assert.equal(part.headers.get('content-range'), `bytes 100-${whole.length - 1}/${whole.length}`);
  assert.deepEqual(Buffer.from(await part.arrayBuffer()), whole.subarray(100));
  // The range begins far behind the end of the file, so there is nothing to send.
  assert.equal((await ask('evening.webm', `bytes=${10 ** 9}-`)).status, 416);
  assert.equal((await ask('unknown.mp4')).status, 404);
  assert.match(await (await ask('menu/lunch.pdf')).text(), /^%PDF-/);
});

test("shows the menu on a venue's website", async () => {
  const menu = await fetch(`${backend.address}/websites/marigold-kitchen/menu`);
  assert.match(await menu.text(), /Marigold Kitchen.*Mains/s);
  assert.equal((await fetch(`${backend.address}/websites/nobody/menu`)).status, 404);
});

test('every link on the help site opens a page', async () => {
  const open = (path: string) => fetch(`${backend.address}/help-site/${path}`);
  const links = (await (await open('website')).text()).matchAll(/href="\/help-site\/([^"]+)"/g);
  const titles = await Promise.all(
    [...links].map(async ([, path]) => /<h1>(.+)<\/h1>/.exec(await (await open(path)).text())?.[1]),
  );
  // Several links may lead to the same page, so the different titles are counted. A page without a
  // heading gives `undefined`, which could pass as one of the six; the next line rules that out.
  assert.equal(new Set(titles).size, 6);
  assert.ok(titles.every(Boolean));
  assert.equal((await open('docs')).status, 404);
});

test('returns the location of the IP address as JSON, or as JSONP with a callback', async () => {
  const plain = await (await fetch(`${backend.address}/ip`)).text();
  assert.equal(JSON.parse(plain).country_name, 'South Africa');
  assert.equal(await (await fetch(`${backend.address}/ip?callback=callback`)).text(), `callback(${plain});`);
});

test('a short link redirects to the app that created it', async () => {
  const link = 'https://zelk.example/share/place?id=7&by=ann';
  // The redirect goes back to the `origin` of the request that made the link.
  const made = await fetch(`${backend.address}/short-links?key=0`, {
    method: 'POST',
    headers: { origin: 'http://localhost:8100' },
    body: JSON.stringify({ dynamicLinkInfo: { link } }),
  });
  const { shortLink } = (await made.json()) as { shortLink: string };
  // Following the redirect would need an app running at port 8100, so only its `location` is read.
  const opened = await fetch(shortLink, { redirect: 'manual' });
  assert.equal(opened.headers.get('location'), `http://localhost:8100/?open=${encodeURIComponent(link)}`);
});

test('the test switches make requests fail or wait, list records and reset the data', async () => {
  // A planned answer waits for its own operation: the request for categories below passes
  // untouched, the first one for cities fails, and with `times: 1` the second succeeds.
  await post('/test/next', { answer: 'error', operation: 'listCitys', message: 'No luck', times: 1 });
  await post('/test/next', { answer: 'error', operation: 'InitiateAuth', message: 'LimitExceededException' });
  const other = await ask(backend, '{ listCategoriess { items { id } } }');
  assert.equal(other.errors, undefined);
  assert.equal((await ask(backend, cityTitles)).errors![0].message, 'No luck');
  assert.equal((await ask(backend, cityTitles)).errors, undefined);
  await assert.rejects(accessToken(backend, 'ann'));

  await post('/test/next', { answer: 'drop', operation: 'listCitys' });
  // A dropped request has no response at all, so `fetch` itself rejects with a `TypeError` instead
  // of returning `errors`.
  await assert.rejects(ask(backend, cityTitles), TypeError);
  await post('/test/next', { answer: 'late', milliseconds: 130 });
  const start = Date.now();
  await ask(backend, cityTitles);
  // 10 ms less than the delay, as timers and the clock are not exact to the millisecond.
  assert.ok(Date.now() - start >= 120);

  const look = async (path: string) => (await fetch(`${backend.address}/test/${path}`)).json();
  assert.equal(((await look('records/City')) as { title: string }[])[0].title, 'Cape Town');
  await post('/test/reset');
  // Neither the reset nor this request counts as a call, so the list is empty.
  assert.deepEqual(await look('calls'), {});
});

test('keeps records and sessions after a restart', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'local-backend-'));
  // The data must be in a file, since a database in memory would be gone after `close`.
  const options = { port: 0, database: join(folder, 'data.sqlite') };
  const first = await startBackend(options);
  const token = await accessToken(first, 'ann');
  const id = '0a11ce00-0000-4000-8000-000000000001';
  await ask(first, `mutation { updateUser(input: { id: "${id}", city: "Durban" }) { id } }`, {}, token);
  await first.close();

  const second = await startBackend(options);
  // The token comes from the first backend. It is valid here only because the key that signs
  // tokens is stored with the data.
  const { data } = await ask(second, `{ getUser(id: "${id}") { city email } }`, {}, token);
  // The email is private, so receiving it shows that the old token still counts as Ann's.
  assert.deepEqual(data.getUser, { city: 'Durban', email: 'ann@example.com' });
  await second.close();
  rmSync(folder, { recursive: true });
});
