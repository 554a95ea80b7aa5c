/*
 * Checks that `execJSONP` parses the data inside the expected callback and rejects other answers,
 * with `fetch` replaced by a stub.
 */
import { execJSONP } from './ip-location';

describe('execJSONP', () => {
  afterEach(() => vi.unstubAllGlobals());

  it.each([
    ['callback({"city":"Cape Town"});', { city: 'Cape Town' }],
    [' callback([1])\n', [1]],
    ['other({"city":"Cape Town"})', null],
    ['callback(alert(1))', null],
  ])('parses %j as %j (null: rejects it)', async (answer, value) => {
    vi.stubGlobal('fetch', async () => new Response(answer));
    // Turns a rejection into null, so one table covers both outcomes.
    const result = await execJSONP('https://ip.example', 'callback').catch(() => null);
    expect(result).toEqual(value);
  });
});
