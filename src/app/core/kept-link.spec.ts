import { preferences } from './device/preferences';
import { keptLink } from './kept-link';

describe('a kept link', () => {
  afterEach(() => vi.useRealTimers());

  it.each([
    { minutes: 59, link: 'com.app.zelk://chat' },
    { minutes: 60, link: null },
  ])('is $link after $minutes minutes, and comes once', async ({ minutes, link }) => {
    vi.useFakeTimers({ toFake: ['Date'] });
    await keptLink.save('com.app.zelk://chat');
    vi.setSystemTime(Date.now() + minutes * 60_000);
    expect(await keptLink.take()).toBe(link);
    expect(await keptLink.take()).toBeNull();
  });

  it('leads back to the page on which Ann was put out, but nobody else', async () => {
    // Whatever link somebody has followed before, it was long ago.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3600_000 });
    history.replaceState(null, '', '/tickets/jazz');
    await keptLink.saveForNextSignIn('ann');
    history.replaceState(null, '', '/');
    expect(await keptLink.take('ben')).toBeNull();
    expect(await keptLink.take('ann')).toMatch(/\/tickets\/jazz$/);

    await keptLink.save('https://web.zelk-trovane.example/tickets/jazz', 'ann');
    vi.setSystemTime(Date.now() + 3600_000);
    await keptLink.take('ben');
    expect(await preferences.get('kept-link')).toBeNull();
  });

  it.each(['ann', ''])('leads nobody back to a page whose user, "%s", has looked around instead', async (userId) => {
    await keptLink.savePath('/tickets/jazz', userId);
    await keptLink.forgetPage();
    expect(await keptLink.take(userId)).toBeNull();
  });

  it('is theirs alone who was signing in when it was kept; a link stays for whoever comes', async () => {
    await keptLink.saveWayBack({ wayBack: '/tickets/jazz' });
    await keptLink.claimWayBack('ann');
    expect(await keptLink.take('ben')).toBeNull();
    expect(await keptLink.take('ann')).toMatch(/\/tickets\/jazz$/);

    await keptLink.save('com.app.zelk://chat');
    await keptLink.claimWayBack('ann');
    expect(await keptLink.take('ben')).toBe('com.app.zelk://chat');
  });

  it.each([
    { page: '/place/bar', opens: '/place/bar?type=booking&time=20:30' },
    { page: '/place/bar-two', opens: '/place/bar-two' },
  ])('leads to $opens after a browser has ended the app during a sign-in and opened $page', async ({ page, opens }) => {
    await keptLink.saveWayBack({ wayBack: '/place/bar?type=booking&time=20:30' });
    history.replaceState(null, '', page);
    expect(await keptLink.savePage()).toBe(true);
    history.replaceState(null, '', '/');
    expect(await keptLink.take('ann')).toBe(`https://web.zelk-trovane.example${opens}`);
  });

  it('is for whoever comes when Ann had just followed it', async () => {
    keptLink.note('com.app.zelk://event?id=jazz');
    await keptLink.saveForNextSignIn('ann');
    await keptLink.forgetPage();
    expect(await keptLink.take('ben')).toBe('com.app.zelk://event?id=jazz');
  });
});
