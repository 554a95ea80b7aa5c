import { keptLink } from 'app/core/kept-link';
import { readUnsent } from 'app/shared/unsent-entries';
import { addressOfHostedPage, beginAtHostedPage, finishAtHostedPage } from './hosted-page';

describe('the hosted page', () => {
  afterEach(() => {
    sessionStorage.clear();
    localStorage.clear();
    vi.unstubAllGlobals();
  });

  it('is asked in the order that it expects', () => {
    const [, query] = addressOfHostedPage('Google', 'a-state', 'a-challenge').split('/oauth2/authorize?');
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
  const begin = async () => new URL(await beginAtHostedPage('Google', interrupted)).searchParams;
  const finish = (state: string | null) =>
    finishAtHostedPage(new URLSearchParams({ code: 'a-code', state: `${state}` }));

  it('signs nobody in who comes from elsewhere, and goes on with the last sign-in begun here', async () => {
    const sent = vi.fn<(address: string, request: { body: URLSearchParams }) => Promise<Response>>();
    vi.stubGlobal('fetch', sent.mockResolvedValue(new Response(null, { status: 400 })));
    await expect(finish(null)).rejects.toThrow('not begun here');

    const first = await begin();
    const second = await begin();
    await expect(finish(first.get('state'))).rejects.toThrow('not begun here');
    expect(sent).not.toHaveBeenCalled();

    await expect(finish(second.get('state'))).rejects.toThrow('refused with 400');
    const verifier = sent.mock.lastCall![1].body.get('code_verifier')!;
    const hash = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(verifier));
    const challenge = btoa(String.fromCharCode(...new Uint8Array(hash)));
    expect(second.get('code_challenge')).toBe(challenge.replaceAll('+', '-').replaceAll('/', '_').replace('=', ''));
  });

  it('leads back once, also into an app that was ended meanwhile', async () => {
    vi.stubGlobal('fetch', async () => new Response(null, { status: 400 }));
    const state = (await begin()).get('state');
    sessionStorage.clear();
    await expect(finish(state)).rejects.toThrow('refused with 400');
    await expect(finish(state)).rejects.toThrow('not begun here');
  });

  const token = `header.${btoa(JSON.stringify({ sub: 'nina', username: 'Google_1' }))}.signature`;
  const tokens = { access_token: token, id_token: token, refresh_token: 'renewal' };
  const backAtTheBar = `https://web.zelk-trovane.example${interrupted.page}`;

  it.each([
    { what: 'their page and what they had chosen', tokens, page: backAtTheBar, time: '20:30' },
    { what: 'a link that waits', tokens, link: 'com.app.zelk://chat', page: 'com.app.zelk://chat', time: '20:30' },
    { what: 'their page, with a further try to sign in', page: backAtTheBar },
  ])('leads a guest back to $what', async ({ tokens, link, page, time }) => {
    const answer = () => new Response(JSON.stringify(tokens), { status: tokens ? 200 : 400 });
    vi.stubGlobal('fetch', async () => answer());
    if (link) await keptLink.keep(link);
    await finish((await begin()).get('state')).catch(() => undefined);
    expect([await keptLink.take('nina'), readUnsent('nina', 'booking bar')]).toEqual([page, time && { time }]);
    expect(JSON.stringify({ ...localStorage, ...sessionStorage })).not.toContain('oauth');
  });
});
