// Checks when guest credentials are fetched, shared and renewed, and when the guest identity is
// replaced. Each test loads the module through `start`, which stubs `fetch` and logs the
// operations in `asked`, so the order and number of requests can be compared. Loading it again
// acts as a restart: the cached credentials are lost, but the saved identity stays.
describe('guestCredentials', () => {
  let asked: string[];

  /**
   * Loads `guestCredentials` with a mock of the identity service. It has a response for each operation in `answers`,
   * and refuses all others.
   */
  async function start(answers: Record<string, () => object>) {
    asked = [];
    vi.stubGlobal('fetch', async (_: string, { headers, body }: { headers: Record<string, string>; body: string }) => {
      const operation = headers['x-amz-target'].split('.')[1];
      const { IdentityId = '' } = JSON.parse(body) as { IdentityId?: string };
      asked.push(`${operation} ${IdentityId}`.trim());
      // The key joins operation and identity, such as "GetCredentialsForIdentitynew"; "GetId" is
      // sent without an identity. A refusal is a normal response without the expected fields,
      // while an answer that throws makes `fetch` reject.
      return Response.json(answers[operation + IdentityId]?.() ?? { message: 'refused' });
    });
    vi.resetModules();
    return (await import('./guest-credentials')).guestCredentials;
  }

  const newGuest = {
    GetId: () => ({ IdentityId: 'new' }),
    GetCredentialsForIdentitynew: () => ({
      Credentials: { AccessKeyId: 'key', SecretKey: 'secret', SessionToken: 'token' },
    }),
  };
  const credentials = { accessKeyId: 'key', secretAccessKey: 'secret', sessionToken: 'token' };

  afterEach(() => vi.unstubAllGlobals());

  it('fetches credentials once for simultaneous requests, and reuses the guest identity after a restart', async () => {
    const guestCredentials = await start(newGuest);
    expect(await Promise.all([guestCredentials(), guestCredentials()])).toEqual([credentials, credentials]);
    expect(asked).toEqual(['GetId', 'GetCredentialsForIdentity new']);

    const afterRestart = await start(newGuest);
    expect(await afterRestart()).toEqual(credentials);
    expect(asked).toEqual(['GetCredentialsForIdentity new']);
  });

  it.each([
    ['after an hour', '2026-01-01T13:00:00Z'],
    ["when the phone's clock is set back, which hides their age", '2026-01-01T10:00:00Z'],
  ])('fetches new credentials %s', async (_, time) => {
    vi.useFakeTimers({ now: new Date('2026-01-01T12:00:00Z') });
    const guestCredentials = await start(newGuest);
    await guestCredentials();
    // The first call makes one or two requests, depending on whether an identity is saved. Renewal
    // adds just one, since the identity is known by then.
    const before = asked.length;
    vi.setSystemTime(new Date(time));
    await guestCredentials();
    vi.useRealTimers();
    expect(asked.length).toBe(before + 1);
  });

  it('creates a new guest when the service has deleted the old one', async () => {
    // `answers` has no entry for "old", so its credentials are refused and a new identity is
    // requested.
    localStorage.setItem('guest-identity', 'old');
    const guestCredentials = await start(newGuest);
    expect(await guestCredentials()).toEqual(credentials);
    expect(asked).toEqual(['GetCredentialsForIdentity old', 'GetId', 'GetCredentialsForIdentity new']);
  });

  it('reports a lost connection as a network error, and retries at the next call', async () => {
    let isLost = true;
    const GetId = () => {
      if (isLost) throw new TypeError('Failed to fetch');
      return newGuest.GetId();
    };
    const guestCredentials = await start({ ...newGuest, GetId });
    await expect(guestCredentials()).rejects.toEqual({ errors: [{ message: 'Network Error' }] });
    // The failed promise must have left the cache by now, or the next call would get the same
    // rejection again.
    isLost = false;
    expect(await guestCredentials()).toEqual(credentials);
  });
});
