/*
 * Checks which time guest requests are signed with and which error a failed request ends in. A
 * stubbed `fetch` hands signed requests to `fetchAnswer`, and their `x-amz-date` headers show what
 * the client takes for the server's time. The phone's clock is faked and starts at midnight UTC.
 * Modules are loaded afresh for each test, so module variables such as the cached credentials
 * don't carry over.
 */
import type { GraphqlClient } from './graphql-client';

const refusal = 'Signature expired: 20260101T000000Z is now earlier than 20260101T095500Z (20260101T100000Z - 5 min.)';

const guest = { IdentityId: 'guest', Credentials: { AccessKeyId: 'key', SecretKey: 'secret', SessionToken: 'token' } };

describe('GraphqlClient', () => {
  let client: GraphqlClient;
  const fetchAnswer = vi.fn<(request: Request) => Promise<Response>>();

  beforeEach(async () => {
    vi.useFakeTimers({ now: new Date('2026-01-01T00:00:00Z') });
    fetchAnswer.mockReset();
    // The signer produces a `Request`, while the identity service is called with a text address.
    // `guest` has the fields of both identity operations, so it answers either.
    vi.stubGlobal('fetch', async (request: Request | string) =>
      request instanceof Request ? fetchAnswer(request) : Response.json(guest),
    );
    vi.resetModules();
    client = new (await import('./graphql-client')).GraphqlClient();
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  it.each([
    ['message', {}],
    ['"Date" header', { date: 'Thu, 01 Jan 2026 10:00:00 GMT' }],
  ])("signs with the server's time after reading it from a refusal's %s", async (_, headers) => {
    fetchAnswer.mockResolvedValueOnce(Response.json({ errors: [{ message: refusal }] }, { status: 403, headers }));
    // Creates a response for each call, since a body can be read only once.
    fetchAnswer.mockImplementation(async () => Response.json({ data: { city: 'Cape Town' } }));
    expect((await client.send('query', {}, 'AWS_IAM')).data).toEqual({ city: 'Cape Town' });
    await client.send('query', {}, 'AWS_IAM');
    const times = fetchAnswer.mock.calls.map(([request]) => request.headers.get('x-amz-date'));
    expect(times).toEqual(['20260101T000000Z', '20260101T100000Z', '20260101T100000Z']);
  });

  it("follows the server's clock, even if the phone sleeps before it reads a response", async () => {
    const hour = 60 * 60_000;
    const answerAt = (date: string, sleep = 0) =>
      fetchAnswer.mockImplementationOnce(async () => {
        vi.setSystemTime(Date.now() + sleep);
        return Response.json({ data: {} }, { headers: { date } });
      });
    answerAt('Thu, 01 Jan 2026 03:00:00 GMT');
    // The phone's clock jumps to 08:00 during this request, so the 03:00 header is old when it is
    // read. Trusting it would put the server 5 hours behind; keeping the learned lead of 3 hours
    // signs the next request at 11:00.
    answerAt('Thu, 01 Jan 2026 03:00:00 GMT', 8 * hour);
    answerAt('Thu, 01 Jan 2026 10:59:30 GMT');
    answerAt('Thu, 01 Jan 2026 10:59:31 GMT');
    for (let call = 0; call < 4; call++) await client.send('query', {}, 'AWS_IAM');
    const times = fetchAnswer.mock.calls.map(([request]) => request.headers.get('x-amz-date'));
    expect(times).toEqual(['20260101T000000Z', '20260101T030000Z', '20260101T110000Z', '20260101T105931Z']);
  });

  it("keeps the server's time when the phone's clock is set back, even after a restart", async () => {
    fetchAnswer.mockImplementation(async () => Response.json({ data: {} }));
    fetchAnswer.mockResolvedValueOnce(
      Response.json({ data: {} }, { headers: { date: 'Thu, 01 Jan 2026 05:00:00 GMT' } }),
    );
    await client.send('query', {}, 'AWS_IAM');
    // With the learned lead of 5 hours, 22:00 would become 03:00. The expected 05:00 shows that
    // signing doesn't fall behind the last known server time.
    vi.setSystemTime(new Date('2025-12-31T22:00:00Z'));
    await client.send('query', {}, 'AWS_IAM');
    vi.resetModules();
    await new (await import('./graphql-client')).GraphqlClient().send('query', {}, 'AWS_IAM');
    const times = fetchAnswer.mock.calls.map(([request]) => request.headers.get('x-amz-date'));
    expect(times).toEqual(['20260101T000000Z', '20260101T050000Z', '20260101T050000Z']);
  });

  it.each([
    ['JSON', () => Response.json({ message: 'Service Unavailable' }, { status: 503 })],
    ['an HTML page', () => new Response('<h1>Bad Gateway</h1>')],
  ])('reports a network error when a gateway responds with %s instead of the backend', async (_, answer) => {
    // The HTML page has status 200, so the status alone can't reveal it.
    fetchAnswer.mockResolvedValue(answer());
    await expect(client.send('query', {}, 'AWS_IAM')).rejects.toEqual({ errors: [{ message: 'Network Error' }] });
  });

  it('aborts with a network error after 30 seconds without a response', async () => {
    fetchAnswer.mockReturnValue(new Promise(() => undefined));
    const ended = vi.fn();
    void client.send('query', {}, 'AWS_IAM').catch(ended);
    // Signing is asynchronous, so the request isn't sent at once. `waitFor` advances the fake
    // clock while it polls, so the next step stops well short of 30 seconds.
    await vi.waitFor(() => expect(fetchAnswer).toHaveBeenCalled());
    await vi.advanceTimersByTimeAsync(25_000);
    expect(ended).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(5000);
    expect(ended).toHaveBeenCalledWith({ errors: [{ message: 'Network Error' }] });
    expect(fetchAnswer.mock.lastCall![0].signal.aborted).toBe(true);
  });
});
