/*
 * Checks how long a saved link or page lasts, who may open it, and what deletes it. The tests
 * share one stored entry and the browser's address, so each saves its own entry first.
 */
import { preferences } from './device/preferences';
import { keptLink } from './kept-link';

describe('keptLink', () => {
  afterEach(() => vi.useRealTimers());

  // 59 minutes are 3,540,000 ms, less than `maxAge`. 60 minutes equal it, and the age must be
  // below it.
  it.each([
    { minutes: 59, link: 'com.app.zelk://chat' },
    { minutes: 60, link: null },
  ])('returns $link after $minutes minutes, and only once', async ({ minutes, link }) => {
    vi.useFakeTimers({ toFake: ['Date'] });
    await keptLink.save('com.app.zelk://chat');
    vi.setSystemTime(Date.now() + minutes * 60_000);
    expect(await keptLink.take()).toBe(link);
    expect(await keptLink.take()).toBeNull();
  });

  it('saves the page on which a session ended, and returns it only to the same user', async () => {
    // Another test may have opened a link less than a minute ago, and that link would be saved instead of the page. So
    // set the clock an hour ahead.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3600_000 });
    history.replaceState(null, '', '/tickets/jazz');
    await keptLink.saveForNextSignIn('ann');
    // Leaves the page, so that the address returned below can only come from the preferences.
    history.replaceState(null, '', '/');
    expect(await keptLink.take('ben')).toBeNull();
    expect(await keptLink.take('ann')).toMatch(/\/tickets\/jazz$/);

    await keptLink.savePath('/tickets/jazz', 'ann');
    vi.setSystemTime(Date.now() + 3600_000);
    // The page has expired, so `take` skips the check of its owner and deletes it, even though Ben
    // asks for Ann's page.
    await keptLink.take('ben');
    expect(await preferences.get('kept-link')).toBeNull();
  });

  // `forgetPage` compares the owner with undefined, so a page saved while its user is still
  // signing in is deleted too.
  it.each(['ann', ''])('forgets the page of user "%s" when they continue without signing in', async (userId) => {
    await keptLink.savePath('/tickets/jazz', userId);
    await keptLink.forgetPage();
    expect(await keptLink.take(userId)).toBeNull();
  });

  it('keeps a link that the guest opens while the page saved during their sign-in is deleted', async () => {
    await keptLink.saveWayBack({ page: '/place/bar' });
    // Not awaited, so that `save` is called while this still runs. `save` then waits its turn and
    // writes after the deletion.
    const forgotten = keptLink.forgetPage();
    await keptLink.save('com.app.zelk://gift?id=cake');
    await forgotten;
    expect(await keptLink.take('ann')).toBe('com.app.zelk://gift?id=cake');
  });

  it('returns a page saved during a sign-in only to the user who signed in, but a link to any user', async () => {
    await keptLink.saveWayBack({ wayBack: '/tickets/jazz' });
    await keptLink.claimWayBack('ann');
    expect(await keptLink.take('ben')).toBeNull();
    expect(await keptLink.take('ann')).toMatch(/\/tickets\/jazz$/);

    await keptLink.save('com.app.zelk://chat');
    // Changes nothing: the link was saved without a `userId`, so it isn't waiting for a sign-in to
    // finish.
    await keptLink.claimWayBack('ann');
    expect(await keptLink.take('ben')).toBe('com.app.zelk://chat');
  });

  // Pages are compared without their query. "/place/bar" matches the saved path, which therefore
  // stays, with its booking. "/place/bar-two" merely starts alike, so it replaces that path.
  it.each([
    { page: '/place/bar', opens: '/place/bar?type=booking&time=20:30' },
    { page: '/place/bar-two', opens: '/place/bar-two' },
  ])(
    'returns $opens if the browser closed the app during a sign-in and reopened it at $page',
    async ({ page, opens }) => {
      await keptLink.saveWayBack({ wayBack: '/place/bar?type=booking&time=20:30' });
      history.replaceState(null, '', page);
      expect(await keptLink.savePage()).toBe(true);
      history.replaceState(null, '', '/');
      expect(await keptLink.take('ann')).toBe(`https://web.zelk-trovane.example${opens}`);
    },
  );

  it('saves a link for any user if it was followed just before the session ended', async () => {
    // Only held in memory until `saveForNextSignIn` writes it, which it does without Ann's id
    // because the link is less than a minute old.
    keptLink.note('com.app.zelk://event?id=jazz');
    await keptLink.saveForNextSignIn('ann');
    // Leaves the link alone, since it has no owner.
    await keptLink.forgetPage();
    expect(await keptLink.take('ben')).toBe('com.app.zelk://event?id=jazz');
  });
});
