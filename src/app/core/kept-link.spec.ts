import { keptLink } from './kept-link';

describe('a kept link', () => {
  afterEach(() => vi.useRealTimers());

  it.each([
    { minutes: 59, link: 'com.app.zelk://chat' },
    { minutes: 60, link: null },
  ])('is $link after $minutes minutes, and comes once', async ({ minutes, link }) => {
    vi.useFakeTimers({ toFake: ['Date'] });
    await keptLink.keep('com.app.zelk://chat');
    vi.setSystemTime(Date.now() + minutes * 60_000);
    expect(await keptLink.take()).toBe(link);
    expect(await keptLink.take()).toBeNull();
  });

  it.each([
    { page: '/place/bar', user: 'ben', opens: true },
    { page: '/my-event/ann%23jazz', user: 'ben', opens: false },
    { page: '/my-event/ann%23jazz', user: 'ann', opens: true },
  ])('leads $user to the page $page, on which Ann was put out: $opens', async ({ page, user, opens }) => {
    // Whatever link somebody has followed before, it was long ago.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3600_000 });
    history.replaceState(null, '', page);
    await keptLink.keepPlace('ann');
    history.replaceState(null, '', '/');
    expect(await keptLink.take(user)).toEqual(opens ? expect.stringMatching(`${page}$`) : null);
  });
});
