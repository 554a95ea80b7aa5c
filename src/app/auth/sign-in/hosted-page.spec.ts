/*
 * Plays sign-ins at a provider's page and replaces only `fetch`. `begin` returns the parameters of
 * the address that the guest would open, and `finish` plays the redirect back with a `state` taken
 * from them. Afterwards, the tests check which page and input are left for which user.
 */
import { keptLink } from 'app/core/kept-link';
import { readUnsent } from 'app/shared/unsent-entries';
import { addressOfHostedPage, beginAtHostedPage, finishAtHostedPage } from './hosted-page';

describe('the hosted sign-in page', () => {
  afterEach(() => {
    sessionStorage.clear();
    localStorage.clear();
    vi.unstubAllGlobals();
  });

  it('gets its parameters in the order that it expects', () => {
    const [, query] = addressOfHostedPage('Google', 'a-state', 'a-challenge').split('/oauth2/authorize?');
    // Compares a list of pairs instead of an object, so that a change in the order fails too. The
    // values stay encoded: a comma is `%2C`.
    expect(query.split('&').map((part) => part.split('='))).toEqual([
      ['redirect_uri', encodeURIComponent(`${location.origin}/welcome/`)],
      ['response_type', 'code'],
      ['client_id', expect.stringMatching(/^\w{26}$/)],
      ['scopes', 'aws.cognito.signin.user.admin%2Cemail%2Copenid%2Cphone%2Cprofile'],
      ['state', 'a-state'],
      ['identity_provider', 'Google'],
      ['code_challenge', 'a-challenge'],
      ['code_challenge_method', 'S256'],
    ]);
  });

  const interrupted = { page: '/place/bar?type=booking', unsent: { 'booking bar': { time: '20:30' } } };
  const begin = async (wayBack?: string) =>
    new URL(await beginAtHostedPage('Google', { ...interrupted, wayBack })).searchParams;
  const finish = (state: string | null) =>
    finishAtHostedPage(new URLSearchParams({ code: 'a-code', state: `${state}` }));

  it('accepts only the response to the last sign-in that was started here', async () => {
    const sent = vi.fn<(address: string, request: { body: URLSearchParams }) => Promise<Response>>();
    // The status 400 ends the sign-in after the request, so “refused with 400” shows that the
    // response has passed the check of its `state`.
    vi.stubGlobal('fetch', sent.mockResolvedValue(new Response(null, { status: 400 })));
    await expect(finish(null)).rejects.toThrow('not begun here');

    const first = await begin();
    // Overwrites the first attempt's state. Rejecting the first response must not delete anything,
    // or the second couldn't finish.
    const second = await begin();
    await expect(finish(first.get('state'))).rejects.toThrow('not begun here');
    expect(sent).not.toHaveBeenCalled();

    await expect(finish(second.get('state'))).rejects.toThrow('refused with 400');
    const verifier = sent.mock.lastCall![1].body.get('code_verifier')!;
    const hash = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(verifier));
    const challenge = btoa(String.fromCharCode(...new Uint8Array(hash)));
    // An S256 challenge is the hash in base64url without padding. 32 bytes give 44 characters with
    // one “=” at the end, so a single `replace` is enough.
    expect(second.get('code_challenge')).toBe(challenge.replaceAll('+', '-').replaceAll('/', '_').replace('=', ''));
  });

  it('accepts a response only once, also if the app was closed meanwhile', async () => {
    vi.stubGlobal('fetch', async () => new Response(null, { status: 400 }));
    const state = (await begin()).get('state');
    // Closing the app clears the session storage, so `finish` has to read the values from the
    // preferences. It deletes them before it sends the code, so the second try fails even though
    // the first was refused.
    sessionStorage.clear();
    await expect(finish(state)).rejects.toThrow('refused with 400');
    await expect(finish(state)).rejects.toThrow('not begun here');
  });

  const token = `header.${btoa(JSON.stringify({ sub: 'nina', username: 'Google_1' }))}.signature`;
  const tokens = { access_token: token, id_token: token, refresh_token: 'renewal' };
  const backAtTheBar = `https://web.zelk-trovane.example${interrupted.page}`;
  const chat = 'com.app.zelk://chat';
  const tickets = '/event/jazz/DEFAULT?type=tickets';
  const backAtTheTickets = `https://web.zelk-trovane.example${tickets}`;

  it.each([
    { what: 'the page they left', page: backAtTheBar },
    { what: 'the page they left, not another user’s', kept: [chat, 'ben'], page: backAtTheBar },
    { what: 'a link opened earlier', kept: [chat], page: chat },
    {
      what: 'what they signed in for, not the link',
      kept: [chat],
      wayBack: tickets,
      page: backAtTheTickets,
    },
    { what: 'the page they left, after a resent code', lost: 1, page: backAtTheBar },
    { what: 'the page they left, after a failed try', lost: 2, page: backAtTheBar },
    { what: 'an earlier link, after a failed try', lost: 2, kept: [chat], wayBack: tickets, page: chat },
  ])('leads a guest back to $what', async ({ lost = 0, kept: [link, owner] = [], wayBack, page }) => {
    const exchange = vi.fn().mockResolvedValue(Response.json(tokens));
    // The retry in `finishAtHostedPage` makes up for one loss. Two make it fail before
    // `saveSession`: by then the page is saved without an owner, so `nina` can still take it, but
    // the input is gone.
    for (let times = 0; times < lost; times++) exchange.mockRejectedValueOnce(new TypeError('Failed to fetch'));
    vi.stubGlobal('fetch', exchange);
    if (link) await keptLink.save(link, owner);
    await finish((await begin(wayBack)).get('state')).catch(() => undefined);
    expect(await keptLink.take('nina')).toBe(page);
    expect(readUnsent('nina', 'booking bar')).toEqual(lost < 2 ? { time: '20:30' } : undefined);
    expect(JSON.stringify({ ...localStorage, ...sessionStorage })).not.toContain('oauth');
  });

  it('keeps the page to return to if the guest cancels, but not their input', async () => {
    const state = `${(await begin(tickets)).get('state')}`;
    // This response has a valid `state` but no code. The page is saved, and the pending data
    // deleted, before the missing code raises the error.
    const cancelled = finishAtHostedPage(new URLSearchParams({ error: 'access_denied', state }));
    await expect(cancelled).rejects.toThrow('access_denied');
    expect(JSON.stringify({ ...localStorage, ...sessionStorage })).not.toContain('20:30');
    expect(await keptLink.take('nina')).toBe(backAtTheTickets);
  });

  it('doesn’t open a user’s page for another user', async () => {
    vi.stubGlobal('fetch', async () => Response.json(tokens));
    // The token's `sub` makes `nina` the owner of the page, so `take` returns nothing for `ben`.
    await finish((await begin()).get('state'));
    expect(await keptLink.take('ben')).toBeNull();
  });
});
