/*
 * Tests the download queue and the content check of `ImageCacheService`. The stubbed `fetch`
 * records each address and waits for the test to answer. Since `load` looks in the store first,
 * requests appear with a delay, hence `vi.waitFor`.
 */
import { ImageCacheService } from './image-cache.service';

describe('ImageCacheService', () => {
  const requests: { address: string; answer: (response: Response) => void }[] = [];
  let cache: ImageCacheService;

  beforeEach(() => {
    // Emptied in place, since the helpers below read this same array.
    requests.length = 0;
    vi.stubGlobal('fetch', (address: string) => new Promise((answer) => requests.push({ address, answer })));
    cache = new ImageCacheService();
  });

  afterEach(() => vi.unstubAllGlobals());

  const asked = () => requests.map(({ address }) => address).join('');
  const answer = (index: number, type = 'image/png', status = 200) =>
    requests[index].answer(new Response('...', { status, headers: { 'content-type': type } }));

  it('downloads five pictures at a time, the latest request first, and each picture only once', async () => {
    [...'abcdefgg'].forEach((address) => void cache.load(address));
    await vi.waitFor(() => expect(asked()).toBe('abcde'));
    answer(2);
    // One free slot starts one download: "g" was queued after "f", so it goes first. The second
    // "g" joined the first and sends nothing.
    await vi.waitFor(() => expect(asked()).toBe('abcdeg'));
    answer(0);
    await vi.waitFor(() => expect(asked()).toBe('abcdegf'));
  });

  it.each([
    ['a picture', 'image/png', 200, true],
    ['a page in place of a picture', 'text/html', 200, false],
    ['a missing picture', 'image/png', 404, false],
  ])('returns data only for a picture: %s (type %s, status %i)', async (_, type, status, isData) => {
    // The blob takes its type from the content-type header, which the service checks along with
    // the status.
    const picture = cache.load('a');
    await vi.waitFor(() => expect(asked()).toBe('a'));
    answer(0, type, status);
    expect((await picture) !== null).toBe(isData);
  });
});
