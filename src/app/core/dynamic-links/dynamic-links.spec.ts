/*
 * Checks what `create` returns for each kind of answer, with `fetch` replaced so that no request
 * is sent. The environment must configure `shortLinks`, or `create` would return the long link
 * before it fetches anything.
 */
import { DynamicLinks } from './dynamic-links';

describe('DynamicLinks', () => {
  const request = { link: 'https://zelk.example/share/place?id=7', title: '', description: '', image: '' };

  afterEach(() => vi.unstubAllGlobals());

  // Status 410 makes `response.ok` false, while the rejected promise ends in the `catch` block:
  // both return the long link.
  it.each([
    { answer: 'a short link', fetch: async () => Response.json({ shortLink: 'short' }), link: 'short' },
    { answer: 'no link', fetch: async () => Response.json({}), link: null },
    { answer: 'an error', fetch: async () => new Response('', { status: 410 }), link: request.link },
    { answer: 'no response', fetch: () => Promise.reject(new TypeError('Failed to fetch')), link: request.link },
  ])('returns $link if the service sends $answer', async ({ fetch, link }) => {
    vi.stubGlobal('fetch', fetch);
    expect(await new DynamicLinks().create(request)).toBe(link);
  });
});
